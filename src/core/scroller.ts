/**
 * The scroller of a page, which is a `ScrollView` in either of its modes. Pages that are kept alive but hidden are out
 * of the document; what lies in a popup is not the page's own.
 */
export function scrollerIn(root: Element | Document) {
  const page = root.querySelector('.page__content') ?? root
  const scrollers = [...page.querySelectorAll<HTMLElement>('.scrollbox__wrapper')]
  return scrollers.find(scroller => !page.contains(scroller.closest('.van-popup')))
}

/** The scroller of the page that shows now. */
export const pageScroller = () => scrollerIn(document)
