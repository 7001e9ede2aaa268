import { openBetween, type Address } from '@/core/router'
import { shell } from '@/core/shell'
import { storageGet, storedText } from '@/core/storage'
import { openOnTop } from './index'

/**
 * A partner's invitation as it is copied from a chat: "share?" and a JSON object, the query of the page it opens. Whatever
 * in it is neither text nor number is nobody's invitation.
 */
export function parseShareLink(text: string): Record<string, string> | undefined {
  const [word, link] = text.split('?')
  if (word !== 'share') return
  try {
    const query = JSON.parse(link)
    if (!query || typeof query !== 'object' || Array.isArray(query)) return
    const plain = Object.entries(query).filter(([, value]) => ['string', 'number'].includes(typeof value))
    return Object.fromEntries(plain.map(([name, value]) => [name, String(value)]))
  } catch {
    // somebody copied other words
  }
}

/** The page of the invitation that lies on the clipboard, once, for whoever belongs to an enterprise. */
export async function takeInvitation(): Promise<Address | undefined> {
  if (!shell.clipboard || !(await storageGet('tenantId'))) return
  const query = parseShareLink(await shell.clipboard.read().catch(() => ''))
  if (!query || !storedText('token')) return // the session may have ended before an iPhone's user allowed it
  void shell.clipboard.write('').catch(() => {})
  return { path: '/share', query }
}

/** For whoever is in the app already. */
export async function openInvitation(found = takeInvitation()) {
  const to = await found
  if (to) openOnTop(to, openBetween)
}
