// Texts of error answers by which the app tells one refusal from another. Both sides use these constants.

export const tokenExpired = 'Token expired'
export const invalidToken = 'Invalid token'
export const noCredentials = 'Could not validate credentials'
export const invalidRefreshToken = 'Invalid refresh token'
/** Any of these in a 401 asks for a new access token. */
export const accessTokenRefusals = [
  tokenExpired,
  'Invalid token type',
  'Invalid token payload',
  invalidToken,
  noCredentials,
]
export const identityRefused = 'Identity token refused'

export const accountClosed = 'Your account has been banned due to policy violations'
export const userBanned = 'User is banned'
export const profilePrivate = 'Profile is private'

export const postLimitCode = 'post_limit_reached'
export const postLimitReached = 'Daily post limit reached'
export const maxPhotosReached = 'Max photos reached'
export const maxPlantsReached = 'Max plants reached'
export const maxAlbumsReached = 'Max albums reached'
export const maxWishesReached = 'Max wishes reached'
export const favoritesLimitReached = 'Favorites limit reached'
export const attachedPlantRefused = 'Attached plant not found or not owned'
export const alreadyWished = 'Already wished'
export const caredForAgain = 'The plant got this care again since'

export const userNotFound = 'User not found'
export const plantNotFound = 'No such plant'
export const analysisNotFound = 'No analysis yet'
export const notFound = 'Not found'

export const notAPicture = 'Not a picture'
export const fileTooLarge = 'File too large'
export const tooManyRequests = 'Too many requests'
