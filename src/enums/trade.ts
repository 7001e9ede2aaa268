export const PAY_MODE_CARD = 'card'
export const PAY_MODE_INTEGRAL = 'integral'
/** Points of the points-alliance platform. */
export const PAY_MODE_RUDO_INTEGRAL = 'rudo_integral'
export const PAY_MODE_COUPON = 'coupon'
export const PAY_MODE_CARD_DISCOUNT = 'CARD_DISCOUNT'
export const PAY_MODE_CARD_BALANCE = 'CARD_BALANCE'

export const PAY_ST_UNPAID = 'unpaid'
export const PAY_ST_PAID = 'paid'
export const PAY_ST_CANCEL = 'cancel'

/** An order line that sells a card. */
export const ORDER_GOODS_TYPE_CARD = 'card'
export const GOODS_TYPE_GOODS = 'goods'
export const GOODS_TYPE_SERVICE = 'service'

/** What a bill is for. The service mixes hyphens and underscores: copy, never guess. */
export const BIZ_MODE_SELLING_CARD = 'card-selling'
export const BIZ_MODE_PAY = 'pay'
export const BIZ_MODE_OPEN_CARD = 'open-card'
export const BIZ_MODE_STOP_CARD = 'stop-card'
export const BIZ_MODE_RECOVERY_CARD = 'recovery-card'
export const BIZ_MODE_WRITE_OFF = 'write-off'
export const BIZ_MODE_ADJUSTMENTS = 'balance-adjustments'
export const BIZ_MODE_EXPIRE = 'expired'
export const BIZ_MODE_REVERSE_PAY = 'reverse-pay'
export const BIZ_MODE_REFUND_PAY = 'refund-pay'
/** At a vending machine. */
export const BIZ_MODE_DEVICE_PAY = 'device_pay'
export const BIZ_MODE_REVERSE_DEVICE_PAY = 'reverse-device-pay'
export const BIZ_MODE_REFUND_DEVICE_PAY = 'refund-device_pay'
