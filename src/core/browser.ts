import { shell } from './shell'

/** Leaves the app for the system's browser; in a plain browser that is a new window. */
export function openInSystemBrowser(url: string) {
  if (shell.browser) shell.browser.openInSystem(url)
  else window.open(url, '_blank', 'noopener')
}
