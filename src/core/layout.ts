/** All layout is in rem: 16 px at a width of 375. Not done on resize, which on a phone is the keyboard. */
export function applyRootFontSize() {
  if (!window.innerWidth) return // not laid out yet; it is once the phone is ready
  const { clientWidth, clientHeight } = document.documentElement
  const side = window.innerWidth === clientWidth ? clientWidth : clientHeight
  document.documentElement.style.fontSize = `${32 * Math.min(side / 750, 2)}px`
}

/** Points the page at the stylesheet of a theme; the default theme lies beneath. */
export function applyTheme(theme?: string) {
  const name = theme || 'default'
  let sheet = document.querySelector<HTMLLinkElement>('#theme')
  if (!sheet) {
    if (name === 'default') return
    sheet = document.createElement('link')
    Object.assign(sheet, { id: 'theme', rel: 'stylesheet' })
    document.head.append(sheet)
  }
  const href = `themes/${encodeURIComponent(name)}.css`
  if (sheet.getAttribute('href') !== href) sheet.setAttribute('href', href)
}
