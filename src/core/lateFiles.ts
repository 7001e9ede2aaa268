/** A file of the app that did not come. It is asked for again by the next who needs it. */
export class LostFile extends Error {}

/** One that the server no longer has: a new release has taken the place of this one. */
export class GoneFile extends LostFile {
  /** Of a screen that another one waits for, and that is for nothing without it. */
  declare isOfErrand?: boolean
}

const files = new Map<string, Promise<void>>()

/** To its end, so that the browser has it when it is asked to run it. */
async function fetchScript(url: string) {
  const answer = await fetch(url)
  if (!answer.ok) throw new Error(`${answer.status}`)
  // Many a server answers its start page for whatever it does not have.
  if (/html/.test((await answer.blob()).type)) throw new Error('404')
}

/** A missing file may leave an empty sheet, a lost one a sheet that nobody may look into. */
function hasStyles(link: HTMLLinkElement | null) {
  try {
    return !!link?.sheet?.cssRules.length
  } catch {
    return false
  }
}

const addStyles = (url: string) =>
  new Promise<void>((resolve, reject) => {
    if (hasStyles(document.querySelector(`link[href="${url}"]`))) return resolve()
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: url })
    link.onload = link.onerror = () => {
      if (hasStyles(link)) return resolve()
      link.remove()
      fetchScript(url).then(() => reject(new Error('no styles')), reject) // which tells why
    }
    document.head.append(link)
  })

function fetchFile(name: string) {
  const url = import.meta.env.BASE_URL + name
  const found = files.get(url) ?? (name.endsWith('.css') ? addStyles : fetchScript)(url)
  files.set(url, found)
  return found.catch(cause => {
    files.delete(url)
    throw new (cause.message === '404' ? GoneFile : LostFile)(`${url}: ${cause.message}`)
  })
}

/**
 * Stands behind every `import('…')` of the built app (see `tools/lateFiles.ts`): what it needs is fetched first. A
 * module that the browser itself could not fetch stays lost to Chrome until the page is loaded anew.
 */
export async function __vitePreload<Module>(load: () => Promise<Module>, names: string[] = []) {
  await Promise.all(names.map(fetchFile))
  return load()
}

/** The same for `import('…').then(…)`. */
export const __vitePreloadThunk = <Value>(load: () => Promise<() => Value>, names?: string[]) =>
  __vitePreload(load, names).then(run => run?.())
