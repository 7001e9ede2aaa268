import type { CleanType } from './types'

/** How a table can be cleared. */
export const cleanTypeOptions: { key: CleanType; val: string }[] = [
  { key: 'ONLINE_PAYMENT', val: '线上付款' },
  { key: 'STAND_CHECKOUT', val: '收银台付款' },
  { key: 'FREE_OF_CHARGE', val: '免单' },
  { key: 'SKIPPER', val: '跑单' },
]

/** The guests leave without paying, whether they may or not. */
export const isUnpaidFor = (type?: CleanType) => type === 'FREE_OF_CHARGE' || type === 'SKIPPER'
