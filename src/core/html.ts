import purify from 'dompurify'

/*
 * Formatted text comes from outside. Its formatting, lists, tables, pictures and links pass; whatever could act, lie
 * over the app or borrow the look of its controls does not.
 */

const TAGS =
  'a b blockquote br caption center code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i ' +
  'img ins li mark ol p pre s section small span strike strong sub sup table tbody td tfoot th thead tr u ul'
const ATTRIBUTES =
  'align alt bgcolor border cellpadding cellspacing color colspan face height href rowspan size span src start style ' +
  'title valign width'
/** None of them moves anything out of its place or loads a file. */
const STYLES =
  'background-color border-bottom-color border-bottom-style border-bottom-width border-collapse border-left-color ' +
  'border-left-style border-left-width border-right-color border-right-style border-right-width border-top-color ' +
  'border-top-style border-top-width color font-family font-size font-style font-weight height line-height ' +
  'list-style-type text-align text-decoration-line text-indent vertical-align white-space width'

const words = (text: string) => text.split(' ')
const styles = words(STYLES)

purify.addHook('afterSanitizeAttributes', element => {
  const { style } = element as HTMLElement
  if (!style?.length) return
  // A chart's tip puts data in the place of "{b}".
  const kept = styles.map(name => [name, style.getPropertyValue(name)]).filter(([, value]) => /^[^{]+$/.test(value))
  element.setAttribute('style', kept.map(([name, value]) => `${name}: ${value}`).join('; '))
})

export const cleanHtml = (html: string, forbidden: string[] = []) =>
  purify.sanitize(html, {
    FORBID_ATTR: forbidden,
    ALLOWED_TAGS: words(TAGS),
    ALLOWED_ATTR: words(ATTRIBUTES),
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
