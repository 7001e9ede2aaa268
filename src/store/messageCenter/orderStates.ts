import type { IconName } from '@/icons'
import type { Badge } from '@/store/common/badge'
import type { SmsOrderStatus } from './types'

interface Look extends Badge {
  icon: IconName
  /** What the order's own screen calls its payment. It says nothing of a failed one. */
  payment?: string
}

/** How the state of a recharge order shows. SMS that came with the sign-up have none. */
export const ORDER_STATES: Partial<Record<SmsOrderStatus | '', Look>> = {
  WAIT_CHARGE: { icon: 'orderWait', tone: 'warning', text: '待支付', payment: '待支付' },
  TRADE_SUCCESS: { icon: 'orderFinish', tone: 'success', text: '已支付', payment: '支付成功' },
  CANCEL: { icon: 'orderClose', tone: 'quiet', text: '已取消', payment: '已取消' },
  FAIL: { icon: 'orderClose', tone: 'quiet', text: '已取消' },
}

/**
 * Alipay's results after which the money may be on its way: paid, still at work, unknown. Only the service can tell, and
 * whoever is told "failed" pays twice.
 */
export const MAY_BE_PAID = ['9000', '8000', '6004']
