/** A switch for one kind of SMS reminder. */
export interface SmsSendConfig {
  id: string
  summary: string
  description: string
  /** "1" is on. */
  content: string
  configType: string
}

export interface SmsSendRecord {
  id: string
  bizName: string
  /** How many SMS the message took. */
  smsSize: number
  phone: string
  createdDate: number
}

export interface SmsPackage {
  id: string
  smsCount: number
  /** Yuan. */
  smsPrice: number
}

export interface SmsOrderRequest {
  fee: number
  tenantId: string
  tenantName: string
  shopId?: string
  shopName?: string
  userId: string
  userName: string
  bizMode: 'BUY_SMS'
  smsKey: 'SMS_L_1'
  smsNum: number
  moneyMode: 'ALIPAY'
}

export interface SmsOrder {
  smsOrderId?: string
  /** The order number that the user sees. */
  outTradeNo: string
  money: number
  createdDate: number
  /** The end of the payment window in ms. */
  expireTime?: number | string
  /** What the Alipay app is handed; without it `message` tells why. */
  payInfo?: string
  message?: string
}

export interface SmsOrderState {
  payStatus?: string
  tradeState?: string
}

export type SmsOrderStatus = 'WAIT_CHARGE' | 'TRADE_SUCCESS' | 'CANCEL' | 'FAIL'

/** A row of the recharge records. Its id is the order's `smsOrderId`. */
export interface SmsPayRecord {
  id: string
  smsNum: number
  /** Yuan; absent or 0 for SMS that came with the sign-up. */
  smsFee?: number
  createdDate: number
  orderState?: SmsOrderStatus
}

export interface SmsPayDetail {
  orderState: SmsOrderStatus
  smsMoney: number
  /** "ALIPAY"; anything else is WeChat Pay. */
  payMode?: string
  smsNum?: number
  createdDate?: number
  payCreateDate?: number
  outTradeNum?: string
  payInfo?: string
}
