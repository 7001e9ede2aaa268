import { SECOND } from '@/core/polling'

/** In seconds. */
const PERIOD = 30

/**
 * How `common/addTimer` follows an order whose payment is not confirmed yet: until a minute after the payment window,
 * for the news to arrive. Nothing for an order without a window, which could be followed for ever.
 */
export function orderTimer(
  { createdDate, expireTime }: { createdDate: number; expireTime?: number | string },
  /** Milliseconds since the order was made; the phone's clock may differ from the service's. */
  waited = 0,
) {
  const surplus = Math.floor((Number(expireTime) + 60 * SECOND - createdDate - waited) / SECOND)
  if (surplus > 0) return { frequency: PERIOD * SECOND, times: Math.ceil(surplus / PERIOD) }
}
