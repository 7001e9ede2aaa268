/*
 * Builds the demonstration tenant's cabinets with their stock, sales and refills. They pass
 * through the same applyFor, stockWith, sell and refill as requests do, with dates laid in the
 * past. The order matters: a cabinet must exist before its slots are filled, and sales and refills
 * pick from filled slots. The variety comes from remainders of a cabinet's index, a slot's place
 * and a turn, not from chance.
 */
import { DAY, formatDate, HOUR, MINUTE } from '@/core/date'
import { minus } from '@/core/money'
import type { TimeDetail } from '@/store/machine/types'
import { administrators, sessionOf, shops, tenantNamed, type Session } from '../account/people'
import { demonstration } from '../account/people.seed'
import { daysAgo, newId, ofTenant, seed } from '../core/data'
import { draw } from '../files'
import { goods, offerOf, skuOf } from '../goods/goods'
import { members } from '../members/members'
import { applyFor, cabinets, emptySlots, sell, slotOf, stockWith, type Cabinet } from './cabinets'
import { refill, refills } from './refills'

/** Where it stands, its shelves, and what is particular about it. */
const PLACES: [name: string, shelves: number[], rest?: Partial<Cabinet>][] = [
  ['大堂饮品柜', [5, 5, 10, 10, 10, 10]],
  ['国贸地铁站D口通勤早餐与咖啡自助售卖机', [5, 5, 5, 5, 5, 5, 5, 5]],
  ['三层茶水间', [4, 4, 4]],
  ['健身房前台', [5, 5, 5], { trouble: 'OFFLINE' }],
  ['地下停车场', [5, 5, 10, 10], { enabled: false }],
  ['员工休息区', [5, 5, 5, 5]],
  ['一层东门', [5, 5, 10, 10]],
  ['一层西门', [5, 5, 10, 10], { trouble: 'OFFLINE' }],
  ['儿童乐园', [5, 5, 5]],
  ['写字楼A座', [5, 5, 10, 10, 10, 10]],
  ['写字楼B座', [5, 5, 10, 10, 10, 10]],
  ['露天广场', [5, 5, 5], { trouble: 'WAITING_NETWORK' }],
]
const SOLD = /咖啡|拿铁|茶|奶|甘露|提拉米苏|千层/

const SETTING: Partial<Cabinet['setting']> = {
  ledOpen: true,
  overTemLock: true,
  startTem: '2',
  endTem: '12',
  temCheckTime: '10',
}
/**
 * One array for all the places, so a cabinet's times must be replaced and not altered in place.
 */
const TIMES: TimeDetail[] = [
  { type: 'LED_STRIP', startTime: '18:00:00', endTime: '23:30:00' },
  { type: 'COMPRESSOR', startTime: '06:00:00', endTime: '12:00:00' },
  { type: 'COMPRESSOR', startTime: '13:00:00', endTime: '22:00:00' },
]

/** What fits into a slot, of what the shop sells. */
const skusFor = (shopId: string) =>
  goods
    .filter(({ id, goodsName }) => offerOf(shopId, id)?.isShelves && SOLD.test(goodsName) && !/套餐/.test(goodsName))
    .flatMap(({ skus }) => skus.map(({ id }) => id))

/** Most slots sell something, some of them are short of it, and one is out of order. */
function fill(cabinet: Cabinet, at: number) {
  // Must not be empty, since the remainder below divides by its length.
  const skus = skusFor(cabinet.shopId)
  cabinet.slots.forEach((slot, place) => {
    // Leaves places 8, 17, 26 and so on empty; the tests need such a slot in the first cabinet.
    if (place % 9 === 8) return
    // The shift halves the place, so neighbours 0 and 1 sell the same goods, 2 and 3 the next.
    // Each cabinet starts five further on.
    const skuId = skus[(at * 5 + (place >> 1)) % skus.length]
    stockWith(cabinet, slot, skuId, skuOf(skuId, cabinet.shopId).skuPrice, 2)
    // After stockWith, which sets the stock to 0. Places 3, 10, 17 and so on get 0 to 2 pieces,
    // within the warning level of 2, except in cabinets 2, 5, 8 and 11. Other slots lack at most 3
    // pieces, so even a capacity of 6 leaves 3 and no warning.
    slot.stock = place % 7 === 3 && at % 3 !== 2 ? place % 3 : slot.capacity - (place % 4)
  })
  // slotState looks at the fault first, so it shows whatever the stock is.
  if (at === 1) cabinet.slots[6].isFaulty = true
}

function seedSales(cabinet: Cabinet, at: number) {
  const stocked = cabinet.slots.filter(({ skuid }) => skuid)
  const buyers = members.filter(ofTenant(cabinet.tenantId))
  const midnight = new Date().setHours(0, 0, 0, 0)
  for (let turn = 0; turn < 40; turn++) {
    // Two sales a day over twenty days, between 7 and 21 o'clock. In cabinet 0, turn 0 is today at
    // 7:00, turn 1 today at 12:00 and turn 2 yesterday at 17:00.
    const createdDate = midnight - Math.floor(turn / 2) * DAY + (7 + ((turn * 5 + at * 3) % 14)) * HOUR + at * 61_000
    // Hours of today that are still to come are left out, so today's figures depend on when the
    // seed runs.
    if (createdDate > Date.now()) continue
    const isMember = turn % 4 === 1
    const buyer = isMember ? buyers[(turn * 3 + at) % buyers.length].id : undefined
    const slot = stocked[(turn * 7 + at) % stocked.length]
    // With a createdDate, sell neither checks nor lowers the stock, so the levels set by fill
    // remain.
    sell(cabinet, slot, isMember ? 'INTEGRAL' : 'WECHAT_SCAN_CODE', buyer, createdDate)
  }
}

/** What went in has been sold since, so the stock stays as it is. */
function seedRefills(session: Session, cabinet: Cabinet) {
  for (let turn = 0; turn < 14; turn++) {
    // Every fifth place, moving on by one each turn. More than one piece is needed for a supply of
    // stock - 1 to put something in.
    const some = cabinet.slots.filter(({ skuid, stock }, place) => skuid && stock > 1 && (place + turn) % 5 === 0)
    const supplies = some.map(({ stockId, stock }, at) => ({ stockId, supplyNum: at % 4 === 3 ? -1 : stock - 1 }))
    for (const { stockId, supplyNum } of supplies) {
      const slot = slotOf(cabinet, stockId)
      // Takes off beforehand what refill adds again: a stock of 5 with a supply of 4 goes down to
      // 1 and back to 5. For a supply of -1 it goes up by one first.
      slot.stock = minus(slot.stock, supplyNum)
    }
    // Eleven refills four minutes apart, from now to 40 minutes ago, then one on each of the three
    // days before.
    const createdDate = turn < 11 ? Date.now() - turn * 4 * MINUTE : daysAgo(turn - 10)
    const pics = turn % 3 ? [] : [draw('补货'), draw(formatDate(createdDate, 'MM-dd'))]
    refill(session, cabinet, supplies, { pics, remark: turn % 2 ? '' : '第二层推杆有点紧，已调整', createdDate })
  }
}

seed(cabinets, () => {
  const tenant = tenantNamed(demonstration.tenantName)
  // At least two shops are needed, since every fifth cabinet goes to the second.
  const own = shops.filter(({ tenantId, status }) => tenantId === tenant.id && status === 'normal')
  const session = sessionOf(administrators({ tenantId: tenant.id })[0], '')
  // Refills from an earlier run would otherwise stay beside the new ones.
  refills.length = 0
  const apply = (deviceName: string, at: number, rest: Partial<Cabinet>) =>
    applyFor(
      session,
      {
        deviceCode: `LL${80_210_000 + at * 137}`,
        deviceName,
        shopId: own[at % 5 === 4 ? 1 : 0].id,
        provinceCode: '110000',
        provinceName: '北京市',
        cityCode: '110100',
        cityName: '北京市',
        distinctCode: '110105',
        distinctName: '朝阳区',
        address: `建国门外大街${at + 1}号${deviceName}旁`,
        longitude: '116.4583620',
        latitude: '39.9091320',
        afterSalePhone: '010-65058888',
      },
      // Short ids, for addresses that are typed.
      { id: String(at + 1), ...rest },
    )
  PLACES.forEach(([deviceName, shelves, rest = {}], at) => {
    // appliedDate follows rest and lies at least 30 days back, so each place is approved, and
    // online unless it has trouble. The dates go further back with each place, so newest first
    // gives the order of PLACES.
    const cabinet = apply(deviceName, at, {
      slots: emptySlots(shelves),
      times: TIMES,
      ...rest,
      appliedDate: daysAgo(30 + at * 9),
    })
    // The id makes the setting count as stored. Cabinets at odd places keep the defaults of
    // applyFor.
    Object.assign(cabinet.setting, { id: newId() }, at % 2 ? {} : SETTING)
    // Has not joined the network yet, so its slots stay empty.
    if (rest.trouble === 'WAITING_NETWORK') return
    fill(cabinet, at)
    if (at < 3) seedSales(cabinet, at)
    if (!at) seedRefills(session, cabinet)
  })
  // Appears among the applications but not among the cabinets, because of its rejectReason.
  apply('二层扶梯口', PLACES.length, {
    appliedDate: daysAgo(3),
    rejectReason: '货柜编号与设备不符，请核对柜门右下角的编号后重新提交',
  })
})
