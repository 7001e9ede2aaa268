import { router, type Address } from '@/core/router'
import { shell } from '@/core/shell'
import { storageGet } from '@/core/storage'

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

/** Opens the invitation that lies on the clipboard, once, for whoever belongs to an enterprise; answers whether it did. */
export async function openShareLink(open: (to: Address) => unknown = router.push) {
  if (!shell.clipboard || !(await storageGet('tenantId'))) return false
  const query = parseShareLink(await shell.clipboard.read().catch(() => ''))
  if (!query) return false
  await shell.clipboard.write('').catch(() => {})
  await open({ path: '/share', query })
  return true
}
