import { shallowRef } from 'vue'

/** Every word that one screen may leave for another. */
export type Flag =
  | 'refreshPage'
  | 'refreshHome'
  | 'refreshMemberList'
  | 'memberLevelNeedRefresh'
  | 'refreshGoods'
  | 'packCharge'
  | 'coupon'
  | 'cooperationCoupon'
  | 'doFilter'
  | 'needRefresh'
  | 'changeOrder'
  | 'qrcode'
  | 'addMemberFaceUrlId'
  | 'mobileLastFour'
  | 'GetPositioning'
  | 'createVideoType'
  | 'videoId'
  | 'imageIds'
  | 'unsure'

/**
 * Words that one screen leaves for another in session storage, because a kept-alive screen is not built again. They
 * are taken (read and removed) before they are used, so that nobody acts on one twice. The tabs lie beside whoever takes
 * the word of all lists, and show some of everything: each gets one of its own.
 */
export function setFlag(flag: Flag, value: string | object = '1') {
  sessionStorage.setItem(flag, typeof value === 'string' ? value : JSON.stringify(value))
  if (flag === 'refreshPage') setFlags('refreshHome', 'refreshMemberList')
}

/** Several that only say "do it". */
export const setFlags = (...flags: Flag[]) => flags.forEach(flag => setFlag(flag))

const LISTS: Flag[] = ['refreshPage', 'changeOrder', 'refreshGoods', 'coupon', 'cooperationCoupon']

/**
 * For whoever doesn't learn what has become of a change: all lists load anew when they are shown again, and tell. A word
 * that stands there already may say more.
 */
export function renewLists() {
  for (const flag of LISTS) if (!sessionStorage.getItem(flag)) setFlag(flag)
}

/** Changes whenever something was changed of which what shows now may not know. */
export const news = shallowRef({})

/** A change was made that nobody waits for any more: what shows it comes up to date, now or when it is shown again. */
export function tellNews() {
  renewLists()
  news.value = {}
}

/** Takes down the words that wait now, and answers how to leave them again: whatever is shown meanwhile takes them too. */
export function keepWords() {
  const words = { ...sessionStorage }
  return () => void Object.assign(sessionStorage, words)
}

/** Whether the flag stood at `value`; any other value is somebody else's and stays. */
export function takeFlag(flag: Flag, value = '1') {
  if (sessionStorage.getItem(flag) !== value) return false
  sessionStorage.removeItem(flag)
  return true
}

/** Codes and numbers are texts: a payment code has more digits than a number holds, and "0012" keeps its zeros. */
export function takeText(flag: Flag) {
  const text = sessionStorage.getItem(flag) ?? undefined
  sessionStorage.removeItem(flag)
  return text
}

export function takeRecord<Value extends object>(flag: Flag): Value | undefined {
  const text = takeText(flag)
  return text ? JSON.parse(text) : undefined
}
