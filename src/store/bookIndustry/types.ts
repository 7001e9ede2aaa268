import type { GoodsInfo, Price } from '@/store/goods/types'

/** An industry of the catalogue. */
export interface BookIndustry {
  id: string
  title: string
  /** The name of its picture, which the app carries. */
  coverImg: string
}

/** An industry that the shop has taken. */
export interface ShopBookIndustry {
  id: string
}

/** The clerk comes to the customer's door, or the customer to the shop. */
export type ConfigType = 'TO_DOOR' | 'TO_SHOP'

/** How a goods may be booked. What is typed in a form goes out as text; empty and 0 both mean none. */
export interface BookServiceConfig {
  shopBookIndustryId: string
  configType: ConfigType
  /** Whether customers choose the service when they book. */
  openState: 'OPEN' | 'CLOSE'
  goodsIds: string[]
  peopleNum: number
  depositMoney: Price
  /** What it costs that the clerk comes. */
  toDoorFee: Price
  /** Km with one decimal. */
  farthestToDoorDis: string
  /** The first and the last bookable time of a day, "HH:mm:ss". */
  businessStartTime: string
  businessEndTime: string
  /** Minutes that one booking takes. */
  serviceInterval: Price
  /** Whether customers may choose the clerk. */
  checkClerk: boolean
  memCanCancel: boolean
  bookCancelLimitTimeType: 'NO-LIMIT' | 'BEFORE_MINUTE'
  /** Minutes before the booked time until which it can be cancelled. */
  bookCancelLimitTime: Price
  /** Minutes of notice. */
  advanceBookTime: Price
  bookRule: string
  /** The clerks on offer. */
  shopClerkList: string[]
  /** Bookings for the same time. */
  periodBookNum: Price
}

/** The one goods of a stored record may be changed no more. */
export interface BookServiceChange extends BookServiceConfig {
  id: string
  configId: string
  goodsId: string
}

export interface BookServiceConfigDetail {
  bookServiceConfig: Omit<BookServiceConfig, 'goodsIds' | 'shopClerkList'> & { id: string; goodsId: string }
  shopClerkList?: { id: string }[]
  goodsInfo?: GoodsInfo
}

/** How a goods may be booked, as lists show it. */
export interface BookServiceRow extends Pick<
  BookServiceConfig,
  | 'advanceBookTime'
  | 'depositMoney'
  | 'memCanCancel'
  | 'bookCancelLimitTimeType'
  | 'businessStartTime'
  | 'businessEndTime'
> {
  id: string
  goodsName: string
  coverPic?: string
}

export interface BookServiceQuery {
  tenantId?: string
  configType: ConfigType
  shopBookIndustryId?: string
}

/* Bookings */

export type PaidState =
  | 'UN_PAID'
  /** Waits for the shop's word. */
  | 'PAID'
  | 'BOOKED'
  /** The clerk has come to the customer's door. */
  | 'TO_DOOR'
  | 'COMPLETE'
  | 'CANCEL'
  | 'REFUNDING'
  | 'REFUND'
  | 'REFUSE_ING'
  | 'REFUSE_REFUND'

interface Booking {
  id: string
  paidState: PaidState
  configType: ConfigType
  bookOnDoorStartTime: number
  bookOnDoorEndTime: number
  goodsName: string
  goodsCoverPic?: string
  /** Given for this booking; a member may book for somebody else. */
  bookUserName?: string
  book_userMobleNo?: string
  /** The member's. */
  mobileNo?: string
  depositMoney?: Price
  toDoorFee?: Price
  /** What is no longer there of the deposit: paid back, or spent on bills. */
  refundDepositMoney?: Price
}

export interface BookRow extends Booking {
  memberMame?: string
  meMavatar?: string
  refundToDoorFee?: Price
}

export interface BookRecord extends Booking {
  memberName?: string
  tenantId: string
  shopId: string
  shopName?: string
  address?: string
  /** The clerk who serves; without a name nobody does yet. */
  nickName?: string
  avatar?: string
  createdDate: number
  payDate?: number
  transactionId?: string
  remark?: string
  /** Paid back so far. */
  totalRefundDepositMoney?: Price
  totalRefundToDoorFee?: Price
  totalRefundCount?: number
  /** Bills. */
  orderCount?: number
  /** When the service can be booked, "HH:mm" or "HH:mm:ss", the minutes that it takes, and those of notice. */
  businessStartTime?: string
  businessEndTime?: string
  serviceInterval?: Price
  advanceBookTime?: Price
  /** What has ended the booking. */
  bookRefund?: BookRefund
}

export interface BookRefund {
  id?: string
  /** "0" the member, "1" the shop, "2" the shop has refused. */
  cancelState?: '0' | '1' | '2'
  operatePerson?: string
  refundTime?: number
  refundDepositMoney?: Price
  refundTo_doorFee?: Price
  outRefundNo?: string
  refundReason?: string
  refundOtherReason?: string
}

export interface BookClerkOption {
  id: string
  nickName: string
  avatar?: string
  /** Bookings that the clerk has already. */
  orderCount?: number
}

export type BookSource = 'bookList' | 'myBookList'

/** A state, "EXPIRE" for those whose time has passed, or all. */
export type BookTab = PaidState | 'EXPIRE' | ''

/** "1" takes it, "2" says that the clerk is there, "3" refuses, "4" says that it is done. */
export type BookStep = '1' | '2' | '3' | '4'

/** What a booking can be moved to. */
export interface BookTimeSlot {
  stTime: number
  etTime: number
  disabled: boolean
}

export interface BookDayTab {
  weekName: string
  weekDate: number
  times: BookTimeSlot[]
}
