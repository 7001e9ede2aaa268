/**
 * The scroller of a page, which is a `ScrollView` in either of its modes. Pages that are kept alive but hidden are out
 * of the document; what lies in a popup is not the page's own.
 */
export function scrollerIn(root: ParentNode) {
  const page = root.querySelector('.page__content') ?? root
  return page.querySelector<HTMLElement>('.scrollbox__wrapper:not(:scope .van-popup *)')
}

/** The scroller of the page that shows now. */
export const pageScroller = () => scrollerIn(document)
