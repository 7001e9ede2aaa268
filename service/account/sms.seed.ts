/*
 * Fills the recharges and the sent messages with sample data. Each enterprise gets its free SMS,
 * and the demonstration enterprise also gets a history of purchases and messages. Purchases go
 * through orderSms, so their payments are created along with them.
 */
import { add, daysAgo, seed } from '../core/data'
import { tenantNamed, tenants } from './people'
import { demonstration } from './people.seed'
import { giveFreeSms, orderSms, recharges, sentSms } from './sms'

/**
 * daysAgo counts in days, so an hour is a fraction of one.
 */
const HOUR = 1 / 24

seed(recharges, () => {
  for (const { id, createdDate } of tenants) giveFreeSms(id, createdDate)

  const { id } = tenantNamed(demonstration.tenantName)
  // Number of SMS, age in days, final state. The number must match a package, or orderSms refuses.
  const past = [
    [1000, 120, 'TRADE_SUCCESS'],
    [100, 90, 'CANCEL'],
    [500, 61, 'TRADE_SUCCESS'],
    [5000, 60, 'FAIL'],
    [500, 33, 'TRADE_SUCCESS'],
    [1000, 12, 'WAIT_CHARGE'],
    [100, 3, 'TRADE_SUCCESS'],
    [100, 2, 'CANCEL'],
    [10000, 1, 'FAIL'],
    [500, HOUR, 'TRADE_SUCCESS'],
    [1000, 0, 'WAIT_CHARGE'],
  ] as const
  for (const [smsNum, days, state] of past) {
    const order = orderSms(id, smsNum, daysAgo(days))
    // orderSms takes no state, so it is set afterwards.
    order.state = state
    if (state === 'TRADE_SUCCESS') order.paidDate = order.createdDate + 40_000
  }
})

seed(sentSms, () => {
  const { id: tenantId } = tenantNamed(demonstration.tenantName)
  const kinds = [
    '充值提醒',
    '消费提醒',
    '核销提醒',
    '预约提醒',
    '会员卡到期提醒（年度尊享储值卡即将到期续费优惠通知）',
    '生日祝福',
  ]
  // The fifth kind counts double, so 36 messages use 42 SMS. The seeded balance is 50 + 2600 - 42
  // = 2608.
  for (let at = 0; at < 36; at++)
    add(sentSms, {
      tenantId,
      bizName: kinds[at % kinds.length],
      smsSize: at % kinds.length === 4 ? 2 : 1,
      phone: `1390000${String(1000 + at * 37)}`,
      createdDate: daysAgo(at * 0.7 + HOUR),
    })
})
