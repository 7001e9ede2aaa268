/*
 * Fills the demonstration enterprise with activities for the merchant page. It looks that
 * enterprise up by name, so the enterprise has to exist by then; importing `people.seed` puts its
 * seeding first.
 */
import { add, seed } from '../core/data'
import { draw } from '../files'
import { activities } from './organisation'
import { tenantNamed } from './people'
import { demonstration } from './people.seed'

seed(activities, () => {
  const { id: tenantId } = tenantNamed(demonstration.tenantName)
  // In order: title, kind, price now, usual price, count and, for group purchases alone, the
  // group's size. The rows include edge cases: a very long title, prices of zero, and two equal
  // prices.
  const offers = [
    ['双人下午茶套餐', 'collageGoods', 59.9, 128, 236, 2],
    ['新客剪发体验', 'videoCoupon', 0, 68, 1024],
    ['夏日限定：望京旗舰店开业三周年感恩回馈超值储值礼包', 'couponBag', 199, 399, 58],
    ['肩颈舒缓 60 分钟', 'collageGoods', 88, 198, 41, 3],
    ['早餐畅饮月卡', 'couponBag', 39.9, 39.9, 310],
    ['免费领 20 元代金券', 'videoCoupon', 0, 0, 0],
    ['周末亲子烘焙课', 'collageGoods', 129, 260, 17, 5],
    ['健身私教体验课', 'videoCoupon', 9.9, 299, 76],
    ['工作日午市套餐', 'couponBag', 25.8, 36, 1893],
    ['十人团：生日派对包场', 'collageGoods', 1288, 2580, 2, 10],
    ['染烫护理三次卡', 'couponBag', 468, 780, 33],
    ['会员日拉新礼', 'videoCoupon', 0, 9.9, 129],
  ] as const
  for (const [title, activityType, activityPrice, price, hasCount, collageNum] of offers) {
    // A poster is a list of pictures joined by commas, here one with the title's first four
    // characters and one with all of it.
    const poster = [draw(title.slice(0, 4)), draw(title)].join(',')
    add(activities, { tenantId, poster, title, activityType, activityPrice, price, hasCount, collageNum })
  }
})
