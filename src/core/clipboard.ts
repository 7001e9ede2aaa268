import { shell } from './shell'

/** Resolves when the text can be pasted elsewhere. */
export async function copyToClipboard(text: string) {
  if (shell.clipboard) return shell.clipboard.write(text)
  if (navigator.clipboard) return navigator.clipboard.writeText(text)

  // Without https a page has no clipboard of its own, but may copy what is selected in it.
  const field = document.createElement('textarea')
  Object.assign(field, { value: text, readOnly: true }) // so that no keyboard comes up
  field.style.position = 'fixed'
  document.body.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (!isCopied) throw new Error('The text was not copied')
}
