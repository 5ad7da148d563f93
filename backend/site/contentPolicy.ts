/**
 * Only the app's own scripts may run, for a foreign one could act as the user. Shared pictures and documents are drawn
 * from data that the page itself has made. The backend is named when the page doesn't come from there.
 */
export function contentPolicy(backend?: string): string {
  const own = ["'self'", backend && new URL(backend).origin].filter(Boolean).join(' ')
  return Object.entries({
    'default-src': "'self'",
    'img-src': `${own} data: blob:`,
    'connect-src': `${own} data: blob:`,
    'font-src': "'self' data:",
    'style-src': "'self' 'unsafe-inline'",
    'worker-src': "'self' blob:",
    'frame-src': "'self' blob:",
    'object-src': "'none'",
    'base-uri': "'self'",
    'frame-ancestors': "'self'",
  })
    .map(([kind, sources]) => `${kind} ${sources}`)
    .join('; ')
}
