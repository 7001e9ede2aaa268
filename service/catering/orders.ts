/*
 * Turns bills of the till into the lists that kitchen and tables work from, and moves takeaways
 * on. Both lists start from `ordersOf`, which narrows the bills to one way of ordering and to what
 * the session may see; each then applies its own filters and shapes the rows with `orderRow`. To
 * change an order, `ownOrder` fetches it and `takeStep` writes the new state onto the stored bill,
 * so the next list shows it under another tab.
 */
import { formatDate } from '@/core/date'
import { plus } from '@/core/money'
import { isTakenBack } from '@/store/saleOrderList/rules'
import { kitchenStep } from '@/store/saleOrderList/takeaway'
import type { MealOrder, RestaurantOrderState } from '@/store/saleOrderList/types'
import { checkReach, type Session } from '../account/people'
import { bills, type Bill } from '../cashier/ledger'
import { billOf } from '../cashier/refunds'
import { among, mentions, newestFirst } from '../core/data'
import { refuse } from '../core/refusal'

/* Orders that customers place by themselves: bills of the till, which the kitchen and the tables look after. */

/** Of all shops for a post of the enterprise, the newest first. */
const ordersOf = ({ tenant, shop }: Session, method: Bill['orderMethod']) =>
  bills
    .filter(({ orderMethod, bizMode }) => orderMethod === method && bizMode === 'pay')
    .filter(({ tenantId, shopId }) => tenantId === tenant.id && (!shop || shopId === shop.id))
    .sort(newestFirst)

/**
 * The table is noted on the lines of goods, and the first line speaks for the whole order.
 */
const tableOf = ({ goods }: Bill) => goods?.[0]?.dinnerTableName

/**
 * Builds a new object, so the two fields added for the list do not end up on the stored bill.
 */
export const orderRow = (bill: Bill): MealOrder => ({
  ...bill,
  dinnerTableName: tableOf(bill),
  estimatedDeliveryTime: bill.maxOutMealTime ? formatDate(bill.maxOutMealTime, 'HH:mm') : undefined,
})

export function ownOrder(orderId: string, session: Session) {
  const order = billOf(orderId, session)
  checkReach(session, order.shopId)
  return order
}

/* Takeaways */

/** What the kitchen has to do next; nothing once an order is over. */
const nextStep = (order: Bill) => (order.orderStatus === 'cancel' ? '' : kitchenStep(order).type.replace('-1', ''))

/**
 * Steps 3 and 4 share a tab, as an order waits there either to be fetched or to be delivered.
 */
const TABS: Record<string, string[]> = { waitTaking: ['1'], waitOutMeal: ['2'], waitDelivery: ['3', '4'] }

/**
 * An order with an application stays in progress even when no step is left, because someone still
 * has to decide on it. An unknown tab gives an empty list.
 */
export const takeaways = (session: Session, tabKey: string, inProgress: boolean, words: string) =>
  ordersOf(session, 'TAKE_OUT_FOOD')
    // Nobody cooks what has not been paid.
    .filter(({ orderStatus }) => orderStatus !== 'unpaid')
    .filter(order => !inProgress || nextStep(order) || order.orderStatus === 'refund_applying')
    .filter(order => !tabKey || TABS[tabKey]?.includes(nextStep(order)))
    .filter(({ orderNo, memberOrderInfoOrderDetail: customer }) => {
      // An order number may match anywhere, a phone number only at its end, so the last four
      // digits will do. An empty search matches every order number.
      const digits = words.trim()
      return orderNo.includes(digits) || customer?.mobileNo?.endsWith(digits)
    })

/**
 * The state an order reaches once the step of that number is done.
 */
const AFTER: Record<string, RestaurantOrderState> = {
  1: 'MERCHANT_RECEIVR_ORDER',
  2: 'MEAL_SERVED',
  3: 'RETRIEVED_MEAL',
  4: 'DELIVERED',
}

export function takeStep(order: Bill, type: string) {
  // The step must be the one that is due now, which rules out skipping and repeating: after step 1
  // the order waits for 2, so another 1 is refused. An open application blocks it too.
  if (order.orderStatus !== 'paid' || nextStep(order) !== type) refuse('订单状态已变更，请刷新后查看')
  order.restaurantOrderState = AFTER[type]
}

/* From tables */

const KINDS: Record<string, (order: Bill) => boolean> = {
  unpaid: ({ orderStatus }) => orderStatus === 'unpaid',
  normal: order => order.orderStatus === 'paid' && !order.beRefund && !order.beReversed,
  refunding: ({ orderStatus }) => orderStatus === 'refunding',
  refund_applying: ({ orderStatus }) => orderStatus === 'refund_applying',
  // An order taken back as a whole is not a partial refund, even if `beRefund` is set.
  partRefund: order => !!order.beRefund && !isTakenBack(order),
  beReversed: ({ beReversed }) => !!beReversed,
}

/**
 * Payment is judged by `payTime`. A cancelled order that was never paid is in neither of the first
 * two tabs.
 */
const TABLE_TABS: Record<string, (order: Bill) => boolean> = {
  unPay: order => order.orderStatus !== 'cancel' && !order.payTime,
  finish: order => !!order.payTime && !isTakenBack(order),
  refund: isTakenBack,
}

/**
 * Empty texts, empty lists and an end of 0 leave their filter out.
 */
export interface TableOrders {
  searchWords: string
  tabKey: string
  startTime: number
  endTime: number
  status: string[]
  payTypes: string[]
  cleanType: string[]
}

export function tableOrders(session: Session, query: TableOrders) {
  const { searchWords, tabKey, startTime, endTime, status, payTypes, cleanType } = query
  const rows = ordersOf(session, 'SCAN_CODE')
    .filter(({ createdDate }) => createdDate >= startTime && (!endTime || createdDate <= endTime))
    .filter(order => !tabKey || TABLE_TABS[tabKey]?.(order))
    .filter(order => !status.length || status.some(kind => KINDS[kind]?.(order)))
    .filter(order => !payTypes.length || order.payDetail.some(({ payMode }) => payTypes.includes(payMode)))
    .filter(order => among(cleanType, order.cleanType))
    .filter(order => !searchWords || mentions(searchWords, tableOf(order), order.pickUpNum))
  // The sum is taken over all rows that passed the filters.
  return { rows: rows.map(orderRow), totals: { sumMoney: plus(...rows.map(({ amount }) => amount)) } }
}
