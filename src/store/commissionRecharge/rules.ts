import { minus, times, toCents } from '@/core/money'
import type { Badge } from '@/store/common/badge'
import type { CommissionChargeRecord } from './types'

/** What the ways of paying charge for a recharge. */
const FEE_RATE = 0.006

/** What a recharge brings to the balance. */
export const netOf = (money: number | string) => minus(money, toCents(times(money, FEE_RATE)))

/** What was charged for a recharge, as far as both amounts are known. */
export const feeOf = ({ money, deductServiceMoney }: Partial<CommissionChargeRecord>) =>
  money && deductServiceMoney ? minus(money, deductServiceMoney) : 0

const MOST_AT_ONCE = 5000

export function refundRefusal(money: number, balance: number) {
  if (money > balance) return '余额不足,请重新输入！'
  if (!(money > 0) || money > MOST_AT_ONCE) return '余额退款不能多于5000或大于0元'
}

interface Look extends Badge {
  /** What the record's own screen says instead. */
  detail?: string
}

const LOOKS: Partial<Record<string, Look>> = {
  RECHARG: { text: '充值中', tone: 'warning' },
  RECHARGE_SUCCESS: { text: '充值成功', tone: 'warning' },
  AUDIT: { text: '待审核', tone: 'accent' },
  REJECT: { text: '驳回', tone: 'quiet', detail: '审核驳回' },
  REFUNDING: { text: '退款中', tone: 'accent' },
  // The payment back is tried again.
  FAIL: { text: '退款中', tone: 'accent' },
  REFUND: { text: '退款成功', tone: 'warning' },
}

/** How a list shows a state. One that nobody knows has no word there. */
export const lookOf = (state = '') => LOOKS[state]
export const stateText = (state = '') => LOOKS[state]?.detail ?? LOOKS[state]?.text ?? '退款中'

export const isRecharge = (state = '') => state === 'RECHARG' || state === 'RECHARGE_SUCCESS'

const TRANSACTION_STATES: Partial<Record<string, string>> = {
  AUDIT: '待审核',
  PASS: '审核通过',
  REJECT: '审核驳回',
  REFUND_SUCCESS: '退款成功',
  REFUND: '退款成功',
}
export const transactionText = (state: string) => TRANSACTION_STATES[state] ?? '退款中'
