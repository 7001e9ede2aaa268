import type { SmsPackage, SmsSendRecord } from '@/store/messageCenter/types'
import { add, table } from '../core/data'
import { refuse } from '../core/refusal'
import { orderPayment } from './payOrders'

/** SMS that an enterprise bought or was given. A bought one has the id of its payment. */
export interface Recharge {
  id: string
  tenantId: string
  smsNum: number
  createdDate: number
}

export const recharges = table<Recharge>('smsRecharges')
export const sentSms = table<SmsSendRecord & { tenantId: string }>('sentSms')

const FREE_SMS = 50

export const giveFreeSms = (tenantId: string, createdDate = Date.now()) =>
  add(recharges, { tenantId, smsNum: FREE_SMS, createdDate })

/* Recharging */

export const packages: SmsPackage[] = [
  { id: '1', smsCount: 100, smsPrice: 10 },
  { id: '2', smsCount: 500, smsPrice: 45 },
  { id: '3', smsCount: 1000, smsPrice: 80 },
  { id: '4', smsCount: 5000, smsPrice: 375 },
  { id: '5', smsCount: 10000, smsPrice: 699.9 },
]

/** The price is the package's own, whatever fee the asker names. */
export function orderSms(tenantId: string, smsNum: number, createdDate?: number) {
  const { smsPrice } = packages.find(({ smsCount }) => smsCount === smsNum) ?? refuse('短信套餐已变更，请重新选择')
  const order = orderPayment(`短信${smsNum}条`, smsPrice, createdDate)
  recharges.push({ id: order.id, tenantId, smsNum, createdDate: order.createdDate })
  return order
}
