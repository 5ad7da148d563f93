/*
 * Holds two tables that turn names into pages: one from route names to imports, one from the kinds
 * of links to calls of `open`. `start` hands both over before it begins to receive links, the
 * routes together with `offerUpdate`. The imports sit inside functions, so loading this table
 * loads none of the screens; a static import of a screen here would bring it in at the start. The
 * type of the first table also flows back into the navigation module, so a route is added in one
 * place.
 */
import type { LinkPages } from '../ui/navigation/links.ts'
import { open } from '../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../ui/navigation/postCreate.ts'

/** Every page, sheet and dialog that has a name. Each loads when it is first opened. */
export const routes = {
  '/account': () => import('../features/account/details/AccountScreen.tsx'),
  '/adEdit': () => import('../features/market/form/AdEditScreen.tsx'),
  '/adForm': () => import('../features/market/form/AdFormScreen.tsx'),
  '/aiPlantAnalysis': () => import('../features/analysis/AiPlantAnalysisScreen.tsx'),
  '/album': () => import('../features/collection/albums/AlbumDetailScreen.tsx'),
  '/albumName': () => import('../features/collection/albums/AlbumNameSheet.tsx'),
  '/albumPicker': () => import('../features/collection/albums/AlbumPickerSheet.tsx'),
  '/albums': () => import('../features/collection/albums/AlbumsScreen.tsx'),
  '/attachAd': () => import('../features/market/AttachAdPicker.tsx'),
  '/attachPlants': () => import('../features/collection/AttachPlantsPicker.tsx'),
  '/avatarEditor': () => import('../features/account/avatar/AvatarEditorScreen.tsx'),
  '/collectionDisplay': () => import('../features/collection/CollectionDisplaySheet.tsx'),
  '/communityContentScroll': () => import('../features/feed/plants/CollectionViewerScreen.tsx'),
  '/communityUserProfile': () => import('../features/profile/page/CommunityUserProfileScreen.tsx'),
  '/communityListUsers': () => import('../features/people/UsersScreen.tsx'),
  '/contactHub': () => import('../features/account/help/ContactHubScreen.tsx'),
  '/decoration': () => import('../features/account/decoration/DecorationScreen.tsx'),
  '/defaultAvatars': () => import('../features/account/avatar/DefaultAvatarsScreen.tsx'),
  '/fertilizerCalculator': () => import('../features/analysis/FertilizerCalculatorScreen.tsx'),
  '/folder': () => import('../features/collection/PlantFolderScreen.tsx'),
  '/leaderboard': () => import('../features/people/leaderboard/LeaderboardScreen.tsx'),
  '/mapPicker': () => import('../features/location/LocationPickerScreen.tsx'),
  '/marketFavorites': () => import('../features/market/MarketFavoritesScreen.tsx'),
  '/myAds': () => import('../features/market/MyAdsScreen.tsx'),
  '/notifications': () => import('../features/notifications/NotificationsScreen.tsx'),
  '/notebookExcel': () => import('../features/export/documents/ExcelExportScreen.tsx'),
  '/notebookPDF': () => import('../features/export/documents/PdfExportScreen.tsx'),
  '/pdfPreview': () => import('../features/export/documents/PdfPreviewScreen.tsx'),
  '/photoEditor': () => import('../features/photo/PhotoEditorScreen.tsx'),
  '/photoViewer': () => import('../features/plant/photos/PhotoViewer.tsx'),
  '/plant': () => import('../features/plant/page/PlantScreen.tsx'),
  '/plantAlbum': () => import('../features/plant/photos/PlantPhotoAlbumView.tsx'),
  '/plantComments': () => import('../features/posts/PlantCommentsSheet.tsx'),
  '/plantDetails': () => import('../features/plant/page/PlantDetailsSheet.tsx'),
  '/plantEdit': () => import('../features/plant/form/PlantEditScreen.tsx'),
  '/plantForm': () => import('../features/plant/form/PlantFormScreen.tsx'),
  '/plantHistory': () => import('../features/care/CareHistoryScreen.tsx'),
  '/plantOfTheDay': () => import('../features/feed/plantOfTheDay/PlantOfTheDayScreen.tsx'),
  '/plantPicker': () => import('../features/analysis/PlantPickerSheet.tsx'),
  '/plantService': () => import('../features/care/CareScheduleEditorScreen.tsx'),
  '/postCreate': () => import('../features/posts/PostCreateScreen.tsx'),
  '/postDetail': () => import('../features/posts/PostDetailScreen.tsx'),
  '/postsFeed': () => import('../features/feed/PostsFeedScreen.tsx'),
  '/profileMenu': () => import('../features/account/ProfileMenuScreen.tsx'),
  '/services': () => import('../features/care/CareTasksScreen.tsx'),
  '/settings': () => import('../features/account/settings/AppSettingsScreen.tsx'),
  '/sharePlant': () => import('../features/export/pictures/SharePlantScreen.tsx'),
  '/sharePlantPicker': () => import('../features/export/pictures/SharePlantPicker.tsx'),
  '/singleAd': () => import('../features/market/ad/SingleAdScreen.tsx'),
  '/stores': () => import('../features/market/stores/StoresScreen.tsx'),
  '/substrateCalculator': () => import('../features/analysis/SubstrateCalculatorScreen.tsx'),
  '/support': () => import('../features/account/help/FeedbackScreen.tsx'),
  '/usefulInfo': () => import('../features/account/help/UsefulInfoScreen.tsx'),
  '/widgetsApple': () => import('../features/profile/WidgetsGuideScreen.tsx'),
  '/wishlist': () => import('../features/wishlist/WishlistScreen.tsx'),
}

/** What links to the app open, each kind and each action. */
export const linkPages: LinkPages = {
  // The key is what stands first in the link, and the value after it comes in as the argument. It
  // is passed on under the name that the page expects, here `userId`.
  u: userId => open('/communityUserProfile', { userId }),
  m: adId => open('/singleAd', { adId }),
  p: plantId => open('/plant', { plantId }),
  // A key may be a whole word as well. The two actions below differ from the kinds in that they
  // take no id.
  post: postId => open('/postDetail', { postId }),
  'add-plant': () => open('/plantForm'),
  'create-post': () => navigateToPostCreate(),
}

/**
 * An interface can't extend `typeof routes` directly, so the type needs a name. It is derived from
 * the value, which therefore carries no annotation: a general one, such as a record with string
 * keys, would lose the single names and the type of each screen.
 */
type Table = typeof routes

/**
 * Merges the table into the `Routes` interface of the navigation module. That module need not
 * import this one to know the names, while this one imports `open` from it. The merging concerns
 * types only and leaves nothing at run time, so the table itself still has to be passed to
 * `setRoutes`. A new entry in `routes` appears here by itself, and one that is renamed or removed
 * disappears from the interface too.
 */
declare module '../ui/navigation/navigation.ts' {
  // oxlint-disable-next-line typescript/no-empty-object-type
  interface Routes extends Table {}
}
