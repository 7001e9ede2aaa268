import type { BizDetail, BizGoods, PayDetailLine } from '@/store/biz/types'

/** How far the kitchen is with a takeaway order. The last two are ends: fetched, and brought. */
export type RestaurantOrderState =
  'WAIT_MERCHANT_RECEIVR_ORDER' | 'MERCHANT_RECEIVR_ORDER' | 'MEAL_SERVED' | 'RETRIEVED_MEAL' | 'DELIVERED'

/** What a customer asks back: some dishes or money, or the whole order. */
export interface RefundApplication {
  applyType: 'order_refund' | 'order_cancel'
  /** Nobody has agreed unless it is "PASS". */
  state?: string
  refGoods?: BizGoods[]
  /** Yuan. */
  refParams?: {
    refundMoney: number
    refPackMoney?: number
    refDistributionFee?: number
    /** All that is left of the order. */
    allRefund?: boolean
  }
  /** One of the fixed reasons, and the customer's own words. */
  reasonKey?: string
  refundReason?: string
  remark?: string
  shopRemark?: string
}

/** What only orders have that customers place by themselves: a takeaway, or one from a table. */
interface MealOrderFields {
  /** "TAKE_OUT_FOOD" is delivered, "PACK_TAKE" is packed and taken along. */
  orderMethodType?: string
  /** Of a takeaway. */
  restaurantOrderState?: RestaurantOrderState
  pickUpNum?: string
  /** Of a table. */
  payType?: 'pay-first' | 'eat-first'
  /** The time for which a table's order was placed ahead. */
  bookingTime?: number
}

/** A row of the order lists; `id` is the bill's. */
export interface MealOrder
  extends
    MealOrderFields,
    Pick<
      BizDetail,
      | 'id'
      | 'orderId'
      | 'orderMethod'
      | 'orderStatus'
      | 'beReversed'
      | 'allRefund'
      | 'beRefund'
      | 'cleanType'
      | 'amount'
      | 'refundMoney'
      | 'payDetail'
      | 'createdDate'
    > {
  /** A time as text, as in "12:30". */
  estimatedDeliveryTime?: string
  dinnerTableName?: string
  goods?: Pick<BizGoods, 'goodsName' | 'amount' | 'skus'>[]
}

/** Who gets a takeaway, and where. */
export interface MealCustomer {
  contact?: string
  mobileNo?: string
  address?: string
  houseNumber?: string
  /** Degrees as China's maps have them, as text like those of a shop. */
  latitude?: string
  longitude?: string
  /** Metres. */
  distance?: number
  /** A time as text. */
  estimatedDeliveryTime?: string
  remark?: string
}

/** The bill of such an order. */
export interface MealOrderDetail extends BizDetail, MealOrderFields {
  refApply?: RefundApplication[]
  memberOrderInfoOrderDetail?: MealCustomer
  /** By when the kitchen should be done. */
  maxOutMealTime?: number
  /** What the customer wants if something is sold out. */
  stockOutCollocateValue?: string
  tableName?: string
  memberRemark?: string
  /** Money that went back by each way of paying. */
  refPay?: { payType: string; refMoney: number }[]
}

/** A way of paying by which money can go back. */
export interface RefundLine extends PayDetailLine {
  /** What it still holds, and what of it goes back. */
  canRefMoney: number
  refMoney?: number | string
}

export interface MealOrderQuery {
  tabKey: '' | 'waitTaking' | 'waitOutMeal' | 'waitDelivery'
  /** The order's number, or the last digits of the customer's. */
  searchWords?: string
  inProgress: boolean
}

export interface TableOrderQuery {
  /** The table, or the pickup number. */
  searchWords?: string
  tabKey: '' | 'unPay' | 'finish' | 'refund'
  startTime: number | ''
  endTime: number | ''
  /** Kinds of order, ids of pay modes and clean types, each joined by commas. */
  status?: string
  payTypes?: string
  cleanType?: string
}
