/**
 * For the element of a page that is covered at times. What has come in once stays when the page comes back: "starting:"
 * leaves out what lies under this mark.
 */
export function stayThere(page: HTMLElement | null) {
  const { dataset } = page!
  if ('returning' in dataset) {
    // The browser looks where everything stands.
    page!.getBoundingClientRect()
    delete dataset.returning
  }
  return () => void (dataset.returning = '')
}
