import styles from './layer.css?inline'

/** What the phone itself draws over the app. */
const host = document.createElement('phone-layer')
const layer = host.attachShadow({ mode: 'open' })
layer.innerHTML = `<style>${styles}</style>`
document.body.append(host)

export function draw(tag: string, className: string, text = '', parent: ParentNode = layer) {
  const element = document.createElement(tag)
  element.className = className
  element.textContent = text
  parent.append(element)
  return element
}

/** A question at the bottom of the screen. `content` stands above the answers. */
export function openSheet(title: string, answers: string[], content?: string | Node) {
  const sheet = draw('dialog', 'sheet') as HTMLDialogElement
  sheet.oncancel = event => event.preventDefault()
  draw('h2', '', title, sheet)
  if (content) sheet.append(content)
  const answer = new Promise<string>(resolve => {
    for (const text of answers)
      draw('button', '', text, sheet).onclick = () => {
        sheet.remove()
        resolve(text)
      }
  })
  sheet.showModal()
  return { answer, close: () => sheet.remove() }
}

/** Answers given before they are asked for. */
let prepared: (string | File)[] = []
export const prepare = (...answers: (string | File)[]) => void prepared.push(...answers)

export function preparedFiles() {
  const files = prepared.filter(answer => answer instanceof File)
  prepared = prepared.filter(answer => !(answer instanceof File))
  return files
}

/** Beside the desk page somebody answers; a phone on its own takes the prepared answer or the first one. */
export async function ask(title: string, answers: string[], content?: string | Node) {
  const known = prepared.findIndex(answer => answers.includes(answer as string))
  if (known >= 0) return prepared.splice(known, 1)[0] as string
  return parent === window ? answers[0] : openSheet(title, answers, content).answer
}
