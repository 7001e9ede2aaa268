import { isTakenBack, type StateText } from './rules'
import type { MealOrder, MealOrderDetail } from './types'

/* What becomes of a takeaway. */

const isFinished = ({ restaurantOrderState }: Pick<MealOrder, 'restaurantOrderState'>) =>
  restaurantOrderState === 'DELIVERED' || restaurantOrderState === 'RETRIEVED_MEAL'

export const isDelivered = ({ orderMethodType }: Pick<MealOrder, 'orderMethodType'>) =>
  orderMethodType === 'TAKE_OUT_FOOD'

/** The next step of the kitchen: what its button says, its type on the wire, and the state until then. */
interface KitchenStep {
  val: string
  /** "-1" is a cancelled order. */
  type: '' | '1' | '2' | '3' | '4' | '-1'
  text: string
}

const step = (val: string, type: KitchenStep['type'], text: string): KitchenStep => ({ val, type, text })

function stepOf(order: Pick<MealOrder, 'restaurantOrderState' | 'orderMethodType'>) {
  switch (order.restaurantOrderState) {
    case 'WAIT_MERCHANT_RECEIVR_ORDER':
      return step('接单', '1', '待接单')
    case 'MERCHANT_RECEIVR_ORDER':
      return step('出餐', '2', '待出餐')
    case 'MEAL_SERVED':
      return isDelivered(order) ? step('送达', '4', '待送达') : step('取餐', '3', '待取餐')
    case 'RETRIEVED_MEAL':
      return step('', '', '已取餐')
    case 'DELIVERED':
      return step('', '', '已完成')
    default:
      return step('', '', '')
  }
}

type Kitchened = Pick<MealOrder, 'restaurantOrderState' | 'orderMethodType' | 'beReversed' | 'allRefund'>

export function kitchenStep(order?: Kitchened): KitchenStep {
  if (!order) return step('', '', '')
  const next = stepOf(order)
  if (next.type && isTakenBack(order)) return step('', '-1', '已取消')
  // A finished order that only got its money back has been eaten all the same.
  return !next.type && order.beReversed ? step('', '-1', '已取消(送达/取餐)') : next
}

/** What a row says of its order. */
export function takeawayState(order: MealOrder): StateText | undefined {
  if (!isFinished(order) && isTakenBack(order)) return { text: '已取消', tone: 'plain' }
  if (order.orderStatus === 'cancel' || order.beReversed) return { text: '已取消', tone: 'quiet' }
  switch (order.restaurantOrderState) {
    case 'WAIT_MERCHANT_RECEIVR_ORDER':
      return { text: '待接单', tone: 'warning' }
    case 'MERCHANT_RECEIVR_ORDER':
      return { label: '最晚出餐时间', text: order.estimatedDeliveryTime ?? '', tone: 'warning' }
    case 'MEAL_SERVED':
      return order.orderMethod === 'TAKE_OUT_FOOD'
        ? { text: isDelivered(order) ? '配送中' : '取餐中', tone: 'accent' }
        : undefined
    case 'DELIVERED':
    case 'RETRIEVED_MEAL':
      return { text: '已完成', tone: 'success' }
  }
}

/** And of money that is asked or has gone back. */
export function refundMark(order: MealOrder) {
  if (order.orderStatus === 'refund_applying') return '(退款中)'
  if (isFinished(order) && order.allRefund) return '(全额退款)'
  if (order.beRefund && !order.allRefund) return '(部分退款)'
}

/** The same in the detail, whose state already tells a cancelled order. */
export function refundNote({ orderStatus, allRefund, beRefund }: MealOrderDetail) {
  if (orderStatus === 'refund_applying') return '(用户申请退单)'
  return allRefund ? '(全额退款)' : beRefund ? '(部分退款)' : ''
}

export const distanceText = (metres = 0) => (metres > 1000 ? `${(metres / 1000).toFixed(2)}km` : `${metres}m`)
