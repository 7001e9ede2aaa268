/*
 * Fills each tenant with example goods, groups and orders in many states. Goods are added first;
 * then members buy in rounds, one group to a round, until all have had a turn. The orders pass
 * through the same functions as live sales, with times in the past handed to them. The order of
 * steps matters here too: a group's orders are paid and frozen before the group is completed or
 * dissolved.
 */
import { DAY, endOfDay, HOUR, MINUTE } from '@/core/date'
import { shops, tenants } from '../account/people'
import { add, daysAgo, ofTenant, seed } from '../core/data'
import { bags } from '../coupons/couponBags'
import { askForRefund, delivered, freeze, pay, place, refund } from '../coupons/couponOrders'
import { draw } from '../files'
import { members } from '../members/members'
import { complete, dissolve, groupGoods, groups, type Group, type GroupGoods } from './groupGoods'

/** Title, bag, prices alone and in a group, and from so many days ago to so many; negative ones lie ahead. */
const GOODS: [string, string, number, number, number, number, Partial<GroupGoods>?][] = [
  ['三人同行，下午茶半价', '拼团专享', 19.9, 9.9, 20, -30, { collageMemberNum: 3 }],
  [
    '周年庆四季大礼包，拼着买更划算',
    '周年庆四季超值大礼包',
    299,
    199,
    10,
    -12,
    { limitOrderNum: 1, autoCollage: true },
  ],
  ['生日惊喜二人团', '生日惊喜包', 39.9, 19.9, 6, -60, { noCollageTimeNum: 72, maxCollageNum: 100 }],
  ['周末家庭券包', '望京店周末券包', 49, 29.9, 15, -5, { stock: 0 }],
  ['咖啡月卡五人团', '咖啡月卡', 59.9, 39.9, 3, -20, { collageMemberNum: 5, onShelf: false }],
  ['夏日限定双人团', '往期券包7', 15, 7, 90, 60],
  ['下月新品尝鲜团', '新客见面礼', 9.9, 1, -5, -35],
]

function seedGoods(tenantId: string) {
  return GOODS.map(([title, bagName, oriPrice, collagePrice, from, to, rest], at) => {
    // The tenant needs a bag of exactly this name, or reading its id below throws.
    const bag = bags.filter(ofTenant(tenantId)).find(({ couponBagName }) => couponBagName === bagName)!
    // The last column of GOODS is spread at the end, so it overrides the defaults: one entry gets
    // stock 0 instead of 40.
    return add<GroupGoods>(groupGoods, {
      tenantId,
      title,
      description: at % 2 ? '' : '开团后24小时内可继续邀请好友，券到账后即可在门店使用。',
      couponBagId: bag.id,
      stock: 40,
      oriPrice,
      collagePrice,
      shopList: shops.filter(ofTenant(tenantId)).map(({ id }) => id),
      activityStartTime: daysAgo(from),
      activityEndTime: daysAgo(to),
      limitOrderNum: -1,
      validityEndTime: at % 3 ? undefined : endOfDay(daysAgo(to - 30)),
      onShelf: true,
      publishTime: daysAgo(from + 1),
      createdDate: daysAgo(from + 1),
      autoCollage: false,
      collageMemberNum: 2,
      maxCollageNum: -1,
      noCollageTimeNum: -1,
      views: 137 * (at + 1),
      shareTitle: title.slice(0, 20),
      shareImg: draw('分享'),
      poster: at % 4 === 3 ? '' : draw(title.slice(0, 8), 'poster'),
      swiperImages: [draw(title.slice(0, 4)), draw('到店'), draw('菜单')].join(),
      detailImages: at % 2 ? '' : [draw('一'), draw('二')].join(),
      ...rest,
    })
  })
}

/** What became of a group, and of the orders in it. */
const FATES = ['full', 'waiting', 'full', 'failed', 'full', 'unpaid'] as const

/** Everybody buys once: most in groups, and each seventh alone. */
function seedSales(sold: GroupGoods[], memberIds: string[]) {
  // Counts orders and picks the member for the next one. The loop checks it only between rounds,
  // so the last round may wrap round to the first members.
  let at = 0
  const order = (goods: GroupGoods, createdDate: number, payMoney: number) =>
    place(goods, { memberId: memberIds[at++ % memberIds.length], payMoney, createdDate })

  for (let which = 0; at < memberIds.length; which++) {
    const fate = FATES[which % FATES.length]
    // Open groups go to the first goods, which run for 30 more days and set no hours, so
    // settleGroups does not end them for lateness.
    const goods = fate === 'waiting' || fate === 'unpaid' ? sold[0] : sold[which % sold.length]
    const until = Math.min(goods.activityEndTime, Date.now()) - HOUR
    // Spreads the groups over the time of sale: round 0 starts at until, round 3 a quarter of the
    // way back, round 8 two thirds.
    const createdDate = until - ((until - goods.activityStartTime) * (which % 9)) / 12
    const { tenantId, id: goodsId, collageMemberNum, collagePrice, oriPrice } = goods
    const group: Group = add(groups, { tenantId, goodsId, createdDate, joins: [] })
    // For goods that need three, a full group has three orders, a waiting or failed one two, and
    // an unpaid one a single order.
    const size = fate === 'full' ? collageMemberNum : fate === 'unpaid' ? 1 : collageMemberNum - 1
    // Inside this callback place is the index of the member and hides the imported function.
    // Members join ten minutes apart.
    const orders = Array.from({ length: size }, (_, place) =>
      order(goods, createdDate + place * 10 * MINUTE, collagePrice),
    )
    for (const one of orders) {
      group.joins.push({ orderId: one.id, time: one.createdDate })
      // The order stays in the group without payment, which makes the group WAIT_PAY.
      if (fate === 'unpaid') continue
      pay(one, one.createdDate + 20_000)
      freeze(one, true)
    }
    const ended = createdDate + size * 10 * MINUTE
    if (fate === 'failed') dissolve(group, ended)
    // Used coupons, refunds and purchases alone are added only after full groups, which are the
    // even rounds.
    if (fate !== 'full') continue

    complete(group, ended)
    const [first, second] = orders
    // The coupon is used after completion, and the cap at now keeps that use out of the future.
    if (which % 4 === 0)
      for (const coupon of delivered(first).slice(0, 1)) coupon.usedDate = Math.min(ended + DAY, Date.now())
    if (which % 4 === 2) {
      const pictures = which % 3 ? `[${draw('截图')}, ${draw('小票')}]` : '[]'
      askForRefund(second, which % 3 ? '一起拼团的朋友来不了，想退掉这一份' : '', pictures, ended + HOUR / 2)
      second.slowBank = which % 12 === 2
      // Of the rounds that ask for a refund, 6 and 14 get it, while 2 and 10 leave the application
      // open.
      if (which % 8 === 6) refund(second, ended + HOUR)
    }
    const alone = order(goods, ended, oriPrice)
    if (which % 6 === 4) alone.state = 'CANCEL'
    else pay(alone, ended + 20_000)
  }
}

seed(groupGoods, () => {
  for (const { id: tenantId } of tenants) {
    const goods = seedGoods(tenantId)
    const memberIds = members.filter(ofTenant(tenantId)).map(({ id }) => id)
    // Goods that are sold out, off the shelf or not yet begun get no sales. Goods whose time is
    // over do, with groups dated before their end.
    seedSales(
      goods.filter(({ stock, activityStartTime, onShelf }) => stock && onShelf && activityStartTime < Date.now()),
      memberIds,
    )
  }
})
