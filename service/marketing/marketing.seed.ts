/*
 * Fills the demonstration enterprise with lotteries, kickbacks and a commission account, dated
 * relative to today. Lotteries and kickbacks build on members and coupons, which must exist by
 * then. Kickbacks are not added directly but arise from writing coupons off, and their dates are
 * moved back afterwards.
 */
import { HOUR } from '@/core/date'
import { daysOf, resized } from '@/store/draw/rules'
import type { PrizeCount } from '@/store/draw/types'
import { tenantNamed } from '../account/people'
import { demonstration, trials } from '../account/people.seed'
import { add, daysAgo, ofTenant, seed } from '../core/data'
import { heldCoupons, issuedCoupons, writeOff } from '../coupons/coupons'
import { members } from '../members/members'
import { kickbacks, settlements } from './alliance'
import { orderRecharge, partsFor, recharges, refunds } from './commission'
import { draws, turns } from './draws'

const owner = () => tenantNamed(demonstration.tenantName)

/* Lotteries */

const DRAWS: [PrizeCount, number, number, string][] = [
  [3, 100, 12, '2'],
  [5, 88.8, 60, '1'],
  [7, 500, -3, '2'],
]
/**
 * Prizes take their names by place, so there must be as many as the largest blockNum, 7.
 */
const PRIZES = ['代金券', '八五折', '免费洗剪吹', '神秘膨胀券', '周年大礼', '九折', '五元券']

seed(draws, () => {
  const { id: tenantId } = owner()
  const coupons = issuedCoupons.filter(define => define.tenantId === tenantId && !define.alliance)
  const customers = members.filter(ofTenant(tenantId))
  DRAWS.forEach(([blockNum, enoughNum, begun, winningRule], which) => {
    // There must be a coupon for each prize. Even places are limited to 50, 150 and so on, odd
    // ones not at all. Seven chances, 5 to 11, add up to 56 and leave room for blanks.
    const prizes = resized([], blockNum).map((prize, at) => ({
      ...prize,
      rewardName: PRIZES[at],
      couponId: coupons[at].id,
      name: coupons[at].couponName,
      maxNum: at % 2 ? undefined : String(50 * (at + 1)),
      probability: String(5 + at),
    }))
    // begun counts the days since the start, and the end lies 30 days after it: 60 ended 30 days
    // ago, -3 starts in three days.
    const draw = add(draws, {
      tenantId,
      name: `实付满${enoughNum}元抽奖`,
      blockNum,
      enoughNum,
      number: which + 1,
      winningRule,
      ...daysOf(daysAgo(begun), daysAgo(begun - 30)),
      remark: '',
      rewardList: prizes,
      timeList: which
        ? []
        : [
            { startTime: '09:00', endTime: '12:00' },
            { startTime: '14:00', endTime: '18:00' },
          ],
      createdDate: daysAgo(61 + which),
      views: begun > 0 ? 1234 : 0,
    })
    // A lottery yet to begin has no turns. In the others every third turn wins; with five prizes,
    // turns 0, 3, 6, 9 and 12 win places 0, 3, 1, 4 and 2.
    if (begun <= 0) return
    for (let at = 0; at < 90; at++)
      add(turns, {
        drawId: draw.id,
        mobileNo: customers[at % customers.length].mobileNo,
        payAmount: enoughNum + at * 3.5,
        createdDate: daysAgo(begun - (begun * at) / 100),
        won: at % 3 ? undefined : at % blockNum,
      })
  })
})

/* What two enterprises owe each other: the oldest of it settled, some paid, and the rest open */

seed(kickbacks, () => {
  const ours = owner().id
  const theirs = tenantNamed(trials[0].tenantName).id
  for (const issuer of [ours, theirs]) {
    const batch = issuedCoupons.find(({ tenantId, alliance }) => tenantId === issuer && alliance?.tenantId)
    const coupons = heldCoupons.filter(coupon => coupon.couponDefineId === batch?.id && !coupon.usedDate).slice(1)
    coupons.slice(0, 8).forEach((coupon, at) => {
      // This has to come first: the lines below rely on the kickback that it causes being the last
      // row, and move the dates of both back.
      writeOff(coupon)
      const usedDate = daysAgo(9 - at)
      coupon.usedDate = usedDate
      Object.assign(kickbacks[kickbacks.length - 1], { createdDate: usedDate })
      // Coupons 2 and 5 close the settlement, and the next one used opens another: of eight, three
      // are confirmed, three paid and two open. pay is not used, as it would stamp the present
      // time.
      if (at !== 2 && at !== 5) return
      const settlement = settlements[settlements.length - 1]
      settlement.payTime = usedDate + HOUR
      if (at === 2) settlement.confirmTime = usedDate + 2 * HOUR
    })
  }
})

/* The commission account */

const RECHARGES = [1000, 200, 500, 2000, 100, 88.5, 300, 1000, 200, 50, 200, 1500]

seed(recharges, () => {
  const { id: tenantId } = owner()
  RECHARGES.forEach((money, at) => {
    const order = orderRecharge(tenantId, '老板', money, daysAgo(70 - at * 5))
    Object.assign(order, { state: 'TRADE_SUCCESS', paidDate: order.createdDate + 20_000 })
  })
  // partsFor takes account of the refunds stored so far, so the order of the two calls matters.
  // The one with a reason counts as rejected and lowers neither the balance nor what is
  // refundable.
  const refund = (money: number, days: number, reason?: string) =>
    add(refunds, {
      tenantId,
      userName: '老板',
      money,
      createdDate: daysAgo(days),
      parts: partsFor(tenantId, money),
      reason,
    })
  refund(300, 9)
  refund(4500, 5, '该笔充值已用于发放佣金，请核对余额后重新申请')
})
