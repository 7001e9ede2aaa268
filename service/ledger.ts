import { floatAdd, floatSum } from '@/core/money'
import type { BizDetail, BizMode, BizRecord, CouponLine, PayDetailLine, PayModeLine } from '@/store/biz/types'
import { formatDate } from '@/core/date'
import { add, newId, table } from './core/data'
import type { Session } from './people'
import { payModeOf } from './payModes'

/*
 * All bills of all areas. An area writes its bills here and is told when one has been paid and when it was taken back.
 */

export interface BillLine extends PayDetailLine {
  /** Yuan that an online payment has still to bring; the line's `money` is what it has brought. */
  waiting?: number
}

export interface Bill extends BizDetail, Pick<BizRecord, 'useEndTime' | 'surplusDay' | 'stopDay'> {
  tenantId: string
  /** Who made it. */
  clerkId: string
  orderNo: string
  /** Yuan that the customer pays. */
  payAmount: number
  payDetail: BillLine[]
}

export const bills = table<Bill>('bills')

const modeNames: Record<BizMode, string> = {
  'card-selling': '办卡',
  pay: '消费',
  'open-card': '开卡',
  'stop-card': '停卡',
  'recovery-card': '恢复使用',
  'write-off': '核销',
  'balance-adjustments': '积分调整',
  expired: '过期',
  'reverse-pay': '取消订单',
  'refund-pay': '退货退款',
  device_pay: '设备消费',
  'reverse-device-pay': '设备订单取消',
  'refund-device_pay': '设备订单退款',
}

const withoutMoney: BizMode[] = [
  'open-card',
  'stop-card',
  'recovery-card',
  'write-off',
  'balance-adjustments',
  'expired',
]

type Run = (bill: Bill) => void
const watchers = { paid: new Map<BizMode, Run>(), takenBack: new Map<BizMode, Run>() }

/** Runs when the last waiting online line of a bill is collected, or at once when nothing waits. */
export const onPaid = (mode: BizMode, run: Run) => void watchers.paid.set(mode, run)

/** Runs when a bill is cancelled, reversed or wholly refunded: the area takes back what it gave. */
export const onTakenBack = (mode: BizMode, run: Run) => void watchers.takenBack.set(mode, run)

/** The payments and deductions that a till sends, as the bill's lines. */
export const payLines = (payModes: PayModeLine[] = [], coupon?: CouponLine): BillLine[] =>
  [...payModes, ...(coupon ? [coupon] : [])].map(({ payMode, payMoney, ...line }) => {
    const { modeName, icon, online, isDiscount = false } = payModeOf(payMode)
    const money = Number(payMoney)
    return {
      payMode,
      payModeName: modeName,
      payModeIcon: icon,
      money: online ? 0 : money,
      waiting: online ? money : undefined,
      isDiscount,
      discountRatio: 'discountRatio' in line ? line.discountRatio : undefined,
    }
  })

/** What is still to be collected by scanning the customer's code, as a till gets it. */
export const waitingLines = ({ payDetail }: Bill): PayModeLine[] =>
  payDetail.flatMap(({ payMode, waiting }) =>
    waiting ? { payMode, payMoney: waiting, thirdType: payModeOf(payMode).thirdType } : [],
  )

type Draft = Pick<Bill, 'bizMode' | 'amount'> & Partial<Bill>

/** Without an `orderStatus` a bill is paid, unless one of its lines waits. */
export function writeBill({ tenant, shop, clerk, account }: Session, draft: Draft) {
  const createdDate = draft.createdDate ?? Date.now()
  const payDetail = draft.payDetail ?? []
  const waits = payDetail.some(({ waiting }) => waiting)
  const bill = add<Bill>(bills, {
    orderId: newId(),
    orderNo: formatDate(createdDate, 'yyyyMMddHHmmss') + String(bills.length % 10_000).padStart(4, '0'),
    tenantId: tenant.id,
    tenantName: tenant.tenantName,
    shopId: shop?.id,
    shopName: shop?.shopName,
    clerkId: clerk.id,
    nickName: account.nickName,
    bizModeName: modeNames[draft.bizMode],
    orderStatus: withoutMoney.includes(draft.bizMode) ? 'normal' : waits ? 'unpaid' : 'paid',
    payAmount: floatSum(payDetail.flatMap(line => (line.isDiscount ? [] : floatAdd(line.money, line.waiting)))),
    ...draft,
    payDetail,
    createdDate,
  })
  if (bill.orderStatus === 'paid') markPaid(bill)
  return bill
}

export function markPaid(bill: Bill) {
  bill.orderStatus = 'paid'
  bill.payTime ??= bill.createdDate
  watchers.paid.get(bill.bizMode)?.(bill)
}

export const takeBack = (bill: Bill) => watchers.takenBack.get(bill.bizMode)?.(bill)
