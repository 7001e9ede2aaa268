import type { BizFlowQuery } from '@/store/biz/types'
import type { OpenPayMode } from '@/store/shop/types'

/** Stands for "no restriction", and never beside other keys. */
export const UNLIMITED = 'un_limit'

export type CustomerKey = 'un_limit' | 'member' | 'fit'
export type BillStateKey = 'un_limit' | NonNullable<BizFlowQuery['status']>[number]

/** What the filter screen hands to the list that has opened it. An empty record restricts nothing. */
export interface SalesFilter {
  memberTxt: string
  goodsTxt: string
  payType: string[]
  customer: CustomerKey[]
  stateList: BillStateKey[]
  /** Milliseconds, of which only the day counts. */
  startTime: number
  endTime: number
}

/** A pay mode to choose on the filter screen, which remembers the choice in it. */
export interface PayModeChip extends Partial<OpenPayMode> {
  name: string
  payType: string
  active: boolean
}

/** Whose reports: of the enterprise or of one shop. */
export interface OfShop {
  tenantId: string
  shopId?: string
}

/** What a cashier took in, by the ways it was paid. */
export interface CashierTakings {
  accountId: string
  nickName: string
  avatar?: string
  total: number
  list: { accountId: string; payType: string; typeName: string; typeIcon?: string; money: number }[]
}

export interface SalesTotals {
  money: number
  countOrder: number
  countGoods: number
}

/** `eData` is a chart that the service has built; there is a row for each day. */
export interface SalesAnalysis {
  totalData?: SalesTotals
  listData?: (SalesTotals & { payDate: string })[]
  eData?: object
}

/** What one kind of goods brought on a day; `money` is negative when more came back. */
export interface GoodsTakings {
  goodsType?: 'card' | 'packCharge' | 'distributionFee' | string
  coverPic?: string
  goodsName: string
  countGoods: number
  money: number
}

/** Totals of the day, and the sums of what came in and of what went back. */
export interface GoodsTakingsTotals {
  'total-money'?: number
  'total-goods'?: number
  'p-money'?: number
  'n-money'?: number
}

/** Bills of one day; a day can go on on the next page. */
export interface DayOf<Bill> {
  payDate: string
  week: string
  money: number
  data: Bill[]
}

export interface PayTypeBill {
  /** Absent for a walk-in customer. */
  memberId?: string
  memberName?: string
  memberMobileNo?: string
  avatar?: string
  money: number
  goods: string
  payTime: number
}

/** A payment of a booking. */
export interface BookReceiptBill extends Omit<PayTypeBill, 'payTime'> {
  bizId: string
  orderAmount: number
  billMoney: number
  /** Names joined by ",". */
  payTypeName?: string
  payTypeIcon?: string
  payTime?: number
  billStatus: string
  /** The state's name. */
  orderStatus: string
  beReversed?: boolean
  beRefund?: boolean
  originalId?: string
}

export interface BookDayBills extends DayOf<BookReceiptBill> {
  billMoney: number
}
