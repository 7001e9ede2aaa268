import { formatDate } from '@/core/date'
import { minus } from '@/core/money'
import type { Badge } from '@/store/common/badge'
import type { Price } from '@/store/goods/types'
import type { BookRecord, BookRow, ConfigType, PaidState } from './types'

type Kind = { paidState: PaidState; configType: ConfigType }
type Times = Partial<Pick<BookRecord, 'bookOnDoorStartTime' | 'bookOnDoorEndTime'>>

export const kindOf = ({ configType }: Pick<Kind, 'configType'>) => (configType === 'TO_DOOR' ? '上门预约' : '到店预约')

export const timeOf = ({ bookOnDoorStartTime: start, bookOnDoorEndTime: end }: Times) =>
  start && end ? `${formatDate(start, 'yyyy-MM-dd HH:mm')}-${formatDate(end, 'HH:mm')}` : ''

/* States */

const WAITING: Partial<Record<PaidState, Badge>> = {
  UN_PAID: { text: '待支付', tone: 'quiet' },
  PAID: { text: '待审核', tone: 'warning' },
  BOOKED: { text: '已预约', tone: 'quiet' },
  TO_DOOR: { text: '已上门', tone: 'quiet' },
}
const OVER: Partial<Record<PaidState, Badge>> = {
  COMPLETE: { text: '已完成', tone: 'success' },
  CANCEL: { text: '已取消', tone: 'quiet' },
  REFUNDING: { text: '退款中', tone: 'quiet' },
  REFUND: { text: '已退款', tone: 'quiet' },
  REFUSE_ING: { text: '拒绝退款中', tone: 'quiet' },
  REFUSE_REFUND: { text: '已拒绝退款', tone: 'quiet' },
}

/** Accepted, and its time has passed. */
const isOverdue = ({ paidState, bookOnDoorEndTime: end }: Pick<Kind, 'paidState'> & Times, now: number) =>
  paidState === 'BOOKED' && !!end && end < now

/** In a list, where what is over has a stamp instead. */
export const rowState = (booking: Pick<Kind, 'paidState'> & Times, now: number): Badge | undefined =>
  isOverdue(booking, now) ? { text: '已超时', tone: 'danger' } : WAITING[booking.paidState]

export const stateOf = (booking: Pick<Kind, 'paidState'> & Times, now: number) =>
  rowState(booking, now) ?? OVER[booking.paidState]

/** A list does not tell a refusal from a cancellation. */
export const rowStamp = ({ paidState }: Pick<Kind, 'paidState'>) =>
  paidState === 'COMPLETE' ? '已完成' : OVER[paidState] && '已取消'

export const stampOf = (booking: Pick<Kind, 'paidState'>) =>
  ['REFUSE_ING', 'REFUSE_REFUND'].includes(booking.paidState) ? '已拒绝' : rowStamp(booking)

/* What the shop can do */

export type BookAction = 'refuse' | 'accept' | 'cancel' | 'visit' | 'complete' | 'collect'

/** The one that leads on comes last. */
export function actionsOf({ paidState, configType }: Kind): BookAction[] {
  if (paidState === 'PAID') return ['refuse', 'accept']
  if (paidState === 'COMPLETE') return ['collect']
  if (paidState !== 'BOOKED' && paidState !== 'TO_DOOR') return []
  if (paidState === (configType === 'TO_DOOR' ? 'TO_DOOR' : 'BOOKED')) return ['cancel', 'complete']
  return configType === 'TO_DOOR' ? ['cancel', 'visit'] : ['cancel']
}

/** A text that is no number is no amount. */
const amount = (value: Price | undefined) => Number(value) || 0
const rest = (paid: Price | undefined, gone: Price | undefined) => Math.max(0, minus(amount(paid), amount(gone)))

/** Yuan that can still be paid back. */
export const refundable = (booking: Partial<BookRecord>) => ({
  deposit: rest(booking.depositMoney, booking.refundDepositMoney),
  fee: rest(booking.toDoorFee, booking.totalRefundToDoorFee),
})

/** Whether a row leads to a refund. */
export const canRefund = ({ refundToDoorFee, ...booking }: Partial<BookRow>) => {
  const { deposit, fee } = refundable({ ...booking, totalRefundToDoorFee: refundToDoorFee })
  return booking.paidState === 'COMPLETE' && (deposit > 0 || fee > 0)
}

/** The part of the deposit that was spent on bills. */
export const depositUsed = ({ refundDepositMoney, totalRefundDepositMoney }: Partial<BookRecord>) =>
  rest(refundDepositMoney, totalRefundDepositMoney)
