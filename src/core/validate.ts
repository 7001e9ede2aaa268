/** True for nothing, also written out as "null" or "undefined", and for empty lists and records; 0 is something. */
export function isEmpty(value: unknown) {
  if (!value) return value !== 0
  if (typeof value !== 'object') return value === 'null' || value === 'undefined'
  // Dates and files have no fields of their own either.
  const holdsFields = Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype
  return holdsFields && !Object.keys(value).length
}

export const isNotEmpty = (value: unknown) => !isEmpty(value)

export const isMobile = (text: string) => /^1[0-9]{10}$/.test(text)
/** Typed with `inputmode="text"`, for the telephone keys of an iPhone have no "-". */
export const isPhoneOrLandline = (text: string) => /^(1[3-9]\d{9}|(\d{3,4}-)?\d{7,8})$/.test(text)

export const isWechatPayCode = (text: string) => /^1[0-5]\d{16}$/.test(text)
export const isAlipayPayCode = (text: string) => /^(2[5-9]|30)\d{14,18}$/.test(text)

/** An empty field passes, and so does what is no number: other rules speak of those. */
const atMost = (limit: number) => (value: unknown) => !(Number(value) > limit)

export const isWithinAmountLimit = atMost(9999.99)
export const isWithinCountLimit = atMost(9999)
export const isWithinDayMinutes = atMost(1440)
export const isWithinHundredMillion = atMost(100_000_000)
export const isEmptyOrPositive = (value: unknown) => isEmpty(value) || Number(value) > 0

/** Counts an emoji as one character. */
export const isWithinLength = (text: string | null | undefined, limit: number) => [...(text ?? '')].length <= limit
export const isWithinTenChars = (text?: string | null) => isWithinLength(text, 10)

/** The yuan and the two decimals, which prices show in different sizes. */
export const splitMoney = (amount?: number | string | null) =>
  Number(amount || 0)
    .toFixed(2)
    .split('.') as [yuan: string, decimals: string]

const EMAIL = /^[a-z0-9]([._-]*[a-z0-9])*@([a-z0-9][-a-z0-9]*[a-z0-9]\.){1,63}[a-z0-9]+$/

export function emailFault(email: string) {
  if (!email) return '请先填写邮箱'
  if (!EMAIL.test(email)) return '请填写正确邮箱'
}
