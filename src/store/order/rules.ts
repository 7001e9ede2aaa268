/** Begins the code by which another device asks to be signed in. */
const SIGN_IN = 'ravovazu-'

/** What a scanned text is. Members and coupons are told apart only where a code is written off. */
export function readCode(text: string, writeOff: boolean) {
  if (text.startsWith(SIGN_IN)) return { kind: 'signIn', code: text.slice(SIGN_IN.length) } as const
  if (!writeOff) return { kind: 'wanted', code: text } as const
  return { kind: text.length === 16 ? 'member' : 'coupon', code: text } as const
}
