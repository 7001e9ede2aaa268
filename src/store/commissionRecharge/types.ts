export type CommissionRecordType = 'CHARGE' | 'REFUND' | 'REFUNDING'

/** A recharge of the commission account, or a refund. Money is in yuan. */
export interface CommissionChargeRecord {
  id: string
  type: CommissionRecordType
  /** 1: paid with WeChat, 2: with Alipay; anything else is a refund. */
  bizMode: number | string
  bizModeName?: string
  /** Paid, or refunded. */
  money: number
  /** What a recharge brought to the balance, after the fee of the payment. */
  deductServiceMoney?: number
  /** What can still be refunded of a recharge. */
  canDealMoney?: number
  state?: string
  createdDate: number
  /** When a refund has arrived. */
  refund_Time?: number
  refundWxMoney?: number
  refundZfbMoney?: number
  /** The balance afterwards. */
  postBalance?: number
  userName?: string
  outTradeNo?: string
  /** Why a refund was rejected. */
  reason?: string
  transactionList?: RefundTransaction[]
}

/** One of the payments by which a refund goes back. */
export interface RefundTransaction {
  id: string
  bizMode: number | string
  accountTime?: number
  refundMoney: number
  state: string
}

export interface CommissionRechargeRequest {
  money: number | string
  /** WeChat Pay. */
  pay_type: '1'
  userId?: string
  tenantId?: string
  userName?: string
}

export interface CommissionRechargeOrder {
  outTradeNo: string
  money: number
  createdDate: number
  /** The end of the payment window in ms. */
  expireTime?: number | string
  /** What WeChat is handed; without it `message` tells why. */
  wxRecord?: Record<string, unknown>
  message?: string
}

export interface CommissionRefundRequest {
  userId?: string
  userName?: string
  tenantId?: string
  tenantMobileNo?: string
  totalMoney: number
}

export interface CommissionRefundAnswer {
  /** "0": refused, and `message` tells why. */
  result: string
  message?: string
  RefundRecord?: { id: string }
}
