import type { FaceCard } from '@/store/card/face'
import type { MemberCard } from '@/store/card/types'
import type { MemberCoupon } from '@/store/coupon/types'
import type { CartLine, GoodsInfo, GoodsLabel } from '@/store/goods/types'
import type { IntegralDeductInfo } from '@/store/integral/types'
import type { MemberInfo } from '@/store/member/types'

/** What a bill is for; `src/enums/trade.ts` names the values. */
export type BizMode =
  | 'card-selling'
  | 'pay'
  | 'open-card'
  | 'stop-card'
  | 'recovery-card'
  | 'write-off'
  | 'balance-adjustments'
  | 'expired'
  | 'reverse-pay'
  | 'refund-pay'
  | 'device_pay'
  | 'reverse-device-pay'
  | 'refund-device_pay'

/**
 * An unpaid bill without pay lines is open: goods can be added. With pay lines it waits for a remainder. Bills that
 * move no money are "normal".
 */
export type OrderStatus = 'unpaid' | 'paid' | 'cancel' | 'refunding' | 'refund_applying' | 'normal'

/** How the bill came in; absent at the counter. */
export type OrderMethod = 'SCAN_CODE' | 'TAKE_OUT_FOOD'

/** How the bill of a table was cleared: paid online, at the counter, free of charge, or never paid. */
export type CleanType = 'ONLINE_PAYMENT' | 'STAND_CHECKOUT' | 'FREE_OF_CHARGE' | 'SKIPPER'

/** One payment, discount or deduction of a bill. */
export interface PayDetailLine {
  /**
   * The id of an `OpenPayMode`, or one of "ML_DISCOUNT" (member level), "CARD_DISCOUNT", "CARD_BALANCE",
   * "BOOK_DEPOSIT", "coupon", "integral" and "rudo_integral".
   */
  payMode: string
  payModeName: string
  /** A file id or an address. */
  payModeIcon?: string
  /** Yuan, signed like the bill: negative when it was paid back. */
  money: number
  /** The part of `money` that can still be refunded. */
  canRefundMoney?: number
  /** No money was taken in. The card's balance and a deposit are money. */
  isDiscount?: boolean
  /** From 0 to 1, 0.85 is 8.5折; 0 and 1 are no ratio to show. */
  discountRatio?: number
  /** Points used, the shop's own or the alliance's. */
  useIntegral?: number
  rudoIntegral?: number
  rudoCompanyName?: string
  /** The stored-value card of a "CARD_BALANCE" line. */
  nfcNo?: string
  cardNo?: string
}

/** The card of a bill as the card face takes it. Its `discount` is in tenths, 8.5 is 8.5折. */
export interface BillCard extends FaceCard {
  id?: string
  cardTypeName?: string
  unit?: string
}

/** A row of a bill list. */
export interface BizRecord {
  id: string
  orderId: string
  /** The bill that this one was made from: the sale behind a refund, or the first bill of a table. */
  originalId?: string
  bizMode: BizMode
  bizModeName: string
  orderStatus: OrderStatus
  /** Of a "refund_applying" bill: "order_cancel" for an order not yet paid, else a refund. */
  refundApplyType?: string
  orderMethod?: OrderMethod
  /** Yuan; negative when money was paid back. */
  payAmount: number
  /** The goods' total before discounts. */
  amount: number
  payDetail: PayDetailLine[]
  goods?: {
    id: string
    goodsName?: string
    amount: number
    /** The first line's is the bill's table. */
    dinnerTableName?: string
    skus: { id: string; coverPic?: string; amount: number }[]
  }[]
  cardInfo?: BillCard
  /** Absent for a walk-in customer, like the names. */
  memberId?: string
  memberName?: string
  mobileNo?: string
  enjoyMemberPrice?: boolean
  /** Yuan deducted by points, by a coupon and by a stored-value card. */
  integralDMoney?: number
  couponDMoney?: number
  cardDMoney?: number
  /** The end of an opened card, -1 for none, and the days it has left. */
  useEndTime?: number
  surplusDay?: number
  /** Days of a stopped or recovered card. */
  stopDay?: number
  /** What is left on the card that was sold: units, or money. */
  surplusService?: number
  unit?: string
  surplusMoney?: number
  /** Of a write-off: what was used, how often, and what is left. */
  service?: { num: number; unit?: string; skuName?: string; surplusService?: number }[]
  /** Points used with the money they deducted, or `amount` points added or taken by hand, and the balance after. */
  integral?: { integral?: number; deductMoney?: number; amount?: number; surplus?: number; postAmount?: number }[]
  /** Who made the bill, and their picture. */
  nickName?: string
  operatorAvatar?: string
  refundMoney?: number
  /** Refunded in part, refunded wholly, reversed after payment. */
  beRefund?: boolean
  allRefund?: boolean
  beReversed?: boolean
  createdDate: number
}

/** One SKU of a bill. `amount` counts pieces, all else is yuan. */
export interface BizSku {
  skuId: string
  coverPic?: string
  /** Negative on a refund. */
  amount: number
  /** Of one piece: as listed, and as charged after discounts. */
  price: number
  salePrice?: number
  /** Charged for the whole line. */
  saleMoney?: number
  /** The line's pack fee as listed; charged for one piece and for the line. */
  packCharge?: number
  salePackPrice?: number
  salePackMoney?: number
  /** Pieces and money refunded so far, 0 or negative. A bill loaded for a refund has the pieces in `refAmount`. */
  rAmount?: number
  rMoney?: number
  refAmount?: number
  /** "default" marks the attribute of goods that offer no choice. */
  attributes?: { attributeId: string; valueId?: string; valueText: string }[]
}

export interface BizGoods {
  /** The line's own id, by which it is refunded. */
  id: string
  goodsId: string
  goodsName: string
  coverPic?: string
  /** "service" shows no attributes. */
  label?: GoodsLabel
  amount: number
  price?: number
  money: number
  /** The line took part in the bill's discount. */
  isDiscount?: boolean
  memberCardDiscount?: boolean
  /** Pieces refunded so far, 0 or negative. */
  refAmount?: number
  dinnerTableName?: string
  skus: BizSku[]
}

/** One bill in full. */
export interface BizDetail {
  id: string
  /** Goods are added, and the bill is settled and refunded, by its order. */
  orderId: string
  originalId?: string
  /** What the customer sees. */
  orderNo?: string
  shopId?: string
  shopName?: string
  tenantName?: string
  /** The booking that the bill settles. */
  bookId?: string

  bizMode: BizMode
  bizModeName: string
  /** "device_pay" for a vending machine's sale. */
  bizType?: string
  orderStatus: OrderStatus
  orderMethod?: OrderMethod
  /** "TAKE_OUT_FOOD" is delivered. */
  orderMethodType?: string
  cleanType?: CleanType
  /** Pack fees for each goods, or one for the order. */
  packChargeType?: 'GOODS' | 'PER_ORDER'
  /** The customer's applications, of which `claimOf` finds the one that waits. */
  refApply?: { applyType: 'order_refund' | 'order_cancel'; state?: string }[]
  beRefund?: boolean
  allRefund?: boolean
  beReversed?: boolean
  /** Refunded in all. */
  refundMoney?: number
  refundReason?: string

  /** The goods' total before discounts; negative on a refund. */
  amount: number
  /** Of an unpaid bill: what is payable, without what the stored-value card has paid. */
  payAmount?: number
  /** As listed and as charged. */
  packCharge?: number
  salePackCharge?: number
  distributionFee?: number
  saleDistributionFee?: number
  /** Points earned, signed; points changed by hand. */
  gainIntegral?: number
  integral?: number
  /** Cards sold. */
  soldAmount?: number

  payDetail?: PayDetailLine[]
  goods?: BizGoods[]
  /** Cards sold by the bill; their `discount` is from 0 to 1. */
  cards?: BillCard[]
  /** The card of a write-off, with what was used of it; `surplus` -1 is unlimited. */
  card?: BillCard
  service?: { skuName: string; used: number; unit?: string; surplus?: number }[]
  serviceNum?: number

  memberId?: string
  memberName?: string
  mobileNo?: string
  /** To dial, before `mobileNo`. */
  memberMobileNo?: string
  /** The clerk who made the bill. */
  nickName?: string
  shopRemark?: string
  createdDate: number
  payTime?: number
  /** On a refund: pieces of the original bill. */
  oriOrderGoodsCount?: number
}

/** What the bill lists ask. Times are milliseconds; lists are left out when everything is wanted. */
export interface BizFlowQuery {
  tenantId?: string
  shopId?: string
  startTime?: number
  endTime?: number
  bizModes?: ('card-selling' | 'write-off' | 'inStoreConsume' | 'onlineConsume')[]
  /** Ids of pay modes. */
  payTypes?: string[]
  /** "fit" are walk-in customers; an empty text asks for both. */
  memberTypes?: ('member' | 'fit' | '')[]
  status?: ('normal' | 'unpaid' | 'refunding' | 'beReversed' | 'reverse' | 'beRefund' | 'refund' | 'cancel')[]
  /** The fields of the filter screen count. */
  filter?: boolean
  searchWords?: string
  memberTxt?: string
  goodsTxt?: string
  containWaitPaid?: boolean
  memberId?: string
}

/** A payment or discount of a bill that is saved. */
export interface PayModeLine {
  /** As in `PayDetailLine`. */
  payMode: string
  /** Yuan; a typed amount goes as it was typed. */
  payMoney: number | string
  /** Only with "ML_DISCOUNT", from 0 to 1. */
  discountRatio?: number
  /** Only on lines that come back to be collected: "wechat_micropay" or "ali_micropay". */
  thirdType?: string
}

export interface CouponLine {
  couponId: string
  payMode: 'coupon'
  payMoney: number
}

/** One goods of a bill that is saved. */
export interface BillGoodsLine {
  goodsId: string
  amount: number
  price?: number
  money: number
  /** The cart's lines as they stand. */
  skus: { skuId: string; amount: number; price: number; money: number }[]
  isDiscount?: boolean
}

interface BillBase {
  /** Empty for a walk-in customer. */
  memberId: string
  /** The member's id with the points alliance, or empty. */
  rudoMemberId: string
  enjoyMemberPrice: boolean
  /** Before discounts. */
  chargeMoney: number | string
  /** Empty, or the open order that is extended or settled. */
  orderId?: string
  bookId?: string
  tableId?: string
  tableName?: string
}

export interface OpenBillRequest extends BillBase {
  goods: BillGoodsLine[]
  realMoney?: number
}

export interface BillSaveRequest extends BillBase {
  /** Without goods a bare amount is taken. */
  goods?: BillGoodsLine[]
  /** Milliseconds. */
  rechargeDate: number
  /** What is left to collect after all deductions. */
  realMoney: number
  useIntegral: number
  /** What the points cover. */
  deductMoney: number
  isDeduct: boolean
  integralDeduct: IntegralDeductInfo | null
  /** The stored-value card, or empty. */
  cardId: string
  /** The booking's deposit spent on this bill. */
  deponsitUse?: number
  /** In tenths; 10 is no discount. */
  discountValue?: number
  packCharge?: number
  /** Absent when a table is cleared without payment, like the coupon. */
  payModes?: PayModeLine[]
  coupon?: CouponLine
}

export interface ManualClearRequest extends BillSaveRequest {
  remark: string
  cleanType: CleanType
}

export interface BillSaveResult {
  bizId?: string
  /** Still to be collected by scanning the customer's code. */
  onLinePayModes?: PayModeLine[]
  /** The deposit that is left on the booking. */
  surplusDepositMoney?: number
}

export interface BillPayRequest {
  bizId: string
  /** The customer's payment code. */
  authCode: string
  payMoney: number | string
  payMode: string
}

export interface BillPayResult {
  /** The outcome is not known yet: `outTradeNo` asks for it. */
  needQuery?: boolean
  outTradeNo?: string
  /** What the bill has still to collect. */
  surplusMoney?: number
}

export interface PayStateResult {
  tradeState?: 'SUCCESS' | 'WAIT_CHARGE' | 'FAIL' | 'REVERSE'
  errorCodeDes?: string
}

/** What the service is asked when it is to choose card, coupon and points. */
export interface PreferentialQuery {
  shopId: string
  memberId: string
  /** Of the goods that take the stored-value card's discount, and of all others. */
  canDiscountMoney: number
  noDiscountMoney: number
  bookSurplusDepositMoney?: number
  nfcNo?: string
}

/** Its choice, with what the bill then costs. */
export interface PreferentialChoice {
  chooseStoreCard?: MemberCard | null
  couponDeduct?: MemberCoupon | null
  integralDeductInfo?: IntegralDeductInfo | null
  discountChecked?: DiscountChoice | ''
  discountType: string
  /** In tenths. */
  discountValue: number
  discountMoney: number
  useIntegral: number
  deductMoney: number
  integralMaxDeductMoney: number
  payAmount: number
}

/** What a discount can be settled on: the stored-value card's, or the member level's. */
export type DiscountChoice = 'card' | 'memberLevel'

/** A bill that is to be refunded, with what was refunded before. */
export interface RefundDetail extends BizDetail {
  /** Present when the bill was refunded in part. */
  rgoods?: BizGoods[]
  /** The pay lines of earlier refunds, their money negative. */
  rpayDetail?: PayDetailLine[]
}

export interface RefundRequest {
  orderId: string
  /** Empty when a bare amount is refunded. */
  goods: { id: string; skus: (BizSku & { unum: number; refMoney: number })[] }[]
  payList: (PayDetailLine & { refMoney: number | string })[]
  reason: string
  /** One of the fixed reasons of a table's refund. */
  reasonKey?: string
  remark: string
  memberCanSeeRemark: boolean
  /** "yyyy-MM-dd HH:mm" */
  refundTime: string
  refundMoney: number | string
  refPackMoney: number
  refDistributionFee: number
}

/** One SKU of an open order, with the prices that it can have now. */
export interface OrderSku {
  skuId: string
  /** The order's own id of the line. */
  orderSkuId?: string
  amount: number
  /** Pieces left in stock; -1 is unlimited. */
  surplus?: number | null
  shopSkuMemberPrice?: number | null
  shopSkuPrice?: number | null
  skuMemberPrice?: number | null
  skuPrice?: number | null
  coverPic?: string
  attributes?: { attributeId?: string; valueId: string; valueText: string }[]
  /** Of one piece. */
  packCharge?: number
  /** What the line was sold for. */
  saleMoney?: number
}

export interface OrderGoods {
  /** The goods' id, which some orders have in `goodsId` as well. */
  id: string
  goodsId?: string
  goodsName: string
  coverPic?: string
  label?: GoodsLabel
  memberCardDiscount?: boolean
  amount: number
  skus: OrderSku[]
}

/** An open order as it comes back to the counter. */
export interface OrderMemberAndGoods {
  member: MemberInfo | null
  goodsList: OrderGoods[]
  orderMethod?: OrderMethod
}

export interface ShownOrder extends OrderMemberAndGoods {
  /** What was sent since to replace its goods: it may have arrived although its answer has not. */
  sent?: CartLine[]
}

/** What a booking brings to its bill. */
export interface BookBillInfo {
  member: MemberInfo
  bookInfo?: { surplusDepositMoney?: number }
  /** The booked goods, with the SKU that was booked. */
  goods: GoodsInfo
}
