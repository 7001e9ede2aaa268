/*
 * Fills the demonstration with card faces, cards and sales. Each tenant gets the cards whose
 * services it has in its goods, and the demonstration tenant also gets sales, made with the real
 * sell so that bills and held cards agree. The order of CARDS matters: FATES and the sales choose
 * cards by position. Cards must therefore be added before seedSales runs for a tenant.
 */
import { DAY, formatDate } from '@/core/date'
import { endOf } from '@/store/card/period'
import { saleSums } from '@/store/card/sale'
import type { CardService, CardType } from '@/store/card/types'
import { clerks, posts, sessionOf, shops, tenants, tenantNamed } from '../account/people'
import { demonstration } from '../account/people.seed'
import { add, daysAgo, ofTenant, seed } from '../core/data'
import { bags } from '../coupons/couponBags'
import { draw } from '../files'
import { goods } from '../goods/goods'
import { members } from '../members/members'
import { cardFaces, cards, type Card } from './cards'
import { sell } from './cardSales'
import { memberCards, stops, type HeldCard } from './memberCards'

const KINDS: CardType[] = ['times_count', 'time_interval', 'store']
/** In degrees; the last one is dark text on its own ground. */
const HUES = [215, 262, 338, 16, 158, 190]

// Three types with six hues each give 18 faces, grouped by type in the order of KINDS.
seed(cardFaces, () => {
  const colours = { primaryColor: '#ffffff', bottomColor: '#e6ecf5', tagColor: '#7a3d00', tagBgColor: '#ffe3b8' }
  for (const cardType of KINDS)
    for (const hue of HUES) add(cardFaces, { cardType, bgUrl: draw(String(hue), 'face'), ...colours })
})

/**
 * Counts forward from today: 45 is a day to come, -1 is yesterday, which makes a card that has
 * already ended.
 */
const dayIn = (days: number) => formatDate(daysAgo(-days), 'yyyy-MM-dd')

/** A service by its name in the catalogue, its units, and what is particular about it. */
type Entry = [name: string, num: number, rest?: Pick<CardService, 'isGive' | 'giveNum'>]
/**
 * The terms are laid over the defaults in addCard, so an entry names only what differs, such as a
 * status of 'halt'.
 */
type Kind = [cardName: string, cardType: CardType, terms: Partial<Card>, ...services: Entry[]]

/**
 * The first of the three parts counts years, and -1 there stands for no end. The season card has
 * its 3 in the second part, for months.
 */
const FOR_EVER = { expireDay: '-1,0,0' }
const A_YEAR = { expireDay: '1,0,0' }

/** The first ones are sold again and again. */
const CARDS: Kind[] = [
  ['剪发十次卡', 'times_count', { ...A_YEAR, price: 580 }, ['洗剪吹', 10, { giveNum: 2 }]],
  [
    '年度尊享储值卡',
    'store',
    { ...FOR_EVER, storedValueMoney: 1000, presentMoney: 100, discount: 8.8, enjoyMemberPrice: true },
  ],
  ['团操季卡', 'time_interval', { expireDay: '0,3,0', price: 688, maxStopDay: 30 }, ['团操课', -1]],
  ['百元储值卡', 'store', { ...A_YEAR, storedValueMoney: 100, discount: 10 }],
  [
    '养护套餐卡',
    'times_count',
    { expireDay: '0,6,0', price: 1280, limitTimes: true, limitOnce: 1, limitDay: 2 },
    ['头皮深层清洁护理', 6],
    ['肩颈舒缓 60 分钟', 4],
    ['洗剪吹', 1, { isGive: true }],
  ],
  [
    '私教首月卡',
    'time_interval',
    { expireDay: '0,1,0', price: 1999, openDate: 'first_use' },
    ['私教课 60 分钟', -1],
    ['体态评估', 1, { isGive: true }],
  ],
  ['永久理疗次卡', 'times_count', { ...FOR_EVER, price: 398.5 }, ['足底按摩 45 分钟', 5]],
  ['开业限量卡', 'times_count', { ...A_YEAR, price: 99, stock: 3 }, ['洗剪吹', 3]],
  ['望京旗舰店限定游泳卡', 'time_interval', { expireDate: dayIn(45), price: 888 }, ['游泳一对一教学', -1]],
  ['夏季停售卡', 'times_count', { ...A_YEAR, price: 260, status: 'halt' }, ['艾灸调理', 2]],
  ['去年的周年庆卡', 'store', { expireDate: dayIn(-1), storedValueMoney: 300, presentMoney: 30, discount: 9.5 }],
  ['新客体验卡', 'times_count', { expireDay: '0,0,15', price: 0, onlyBuyTimes: '1' }, ['洗剪吹', 1]],
  ['贵宾权益卡', 'rights', { ...A_YEAR, price: 200, faceValue: 300 }],
]

seed(cards, () => {
  // Looked up once, before the loop, to know which tenant gets the sales.
  const { id } = tenantNamed(demonstration.tenantName)
  for (const tenant of tenants) {
    CARDS.forEach((kind, at) => addCard(tenant.id, kind, at))
    if (tenant.id === id) seedSales(tenant.id)
  }
})

function addCard(tenantId: string, [cardName, cardType, terms, ...entries]: Kind, at: number) {
  const own = goods.filter(ofTenant(tenantId))
  // A name not found among the tenant's goods gives no row, which the next step notices by the
  // shorter list.
  const service = entries.flatMap(([name, num, { isGive = false, giveNum = 0 } = {}]) => {
    const found = own.find(({ goodsName }) => goodsName === name)
    return found ? { skuId: found.skus[0].id, skuName: name, unit: found.unit, num, isGive, giveNum } : []
  })
  // A restaurant has no haircuts to sell.
  if (service.length < entries.length) return
  // The bag with the most stock, so that the many sales below don't run out of it soon. filter
  // makes a new array, so sorting doesn't disturb the table.
  const [gift] = bags.filter(ofTenant(tenantId)).sort((one, other) => other.stock - one.stock)
  const ofKind = cardFaces.filter(face => face.cardType === cardType)
  // Cards of a type go round its faces: position 8 of six faces takes number 2. The 'rights' type
  // has no faces, so the remainder is NaN, nothing is found, and the face at the card's own
  // position is used.
  const { id: bgId, cardType: _, ...look } = ofKind[at % ofKind.length] ?? cardFaces[at]
  // Every fourth card, from the first on, comes with the bag. The terms come last so that they win
  // over the defaults.
  add<Card>(cards, {
    ...look,
    bgId,
    tenantId,
    cardName,
    cardType,
    service,
    status: 'normal',
    universal: true,
    giveCouponBag: at % 4 ? undefined : gift?.id,
    createdDate: daysAgo(300 + at),
    shopIds: shops.filter(ofTenant(tenantId)).map(({ id }) => id),
    ...terms,
  })
}

/** What became of the cards that the first member holds, in the order of the cards. */
const FATES: ((card: HeldCard) => void)[] = [
  card => Object.assign(card.service![0], { surplus: 7, used: 5 }),
  card => Object.assign(card, { surplus: 268.5, nfcNo: '04d4e5f6' }),
  card => {
    // Two stops are shown: one that still runs since two days ago, and one of ten days that ended
    // 30 days ago. The end date moves by those ten days, and the newer stop is pushed first to
    // keep the order of the list.
    card.status = 'stop'
    const past = { stopDay: 10, stopDate: daysAgo(40), stopType: '手动停卡' }
    const recovery = { recoveryDate: daysAgo(30), recoveryType: '到期自动复卡' }
    const end = card.useEndTime!
    card.useEndTime = end + 10 * DAY
    stops.push(
      { memberCardId: card.id, stopDay: '--', stopDate: daysAgo(2), stopType: '手动停卡', preUseEndTime: -1 },
      { memberCardId: card.id, ...past, ...recovery, preUseEndTime: end, postUseEndTime: card.useEndTime },
    )
  },
  card => (card.surplus = 0),
  () => {},
  () => {},
  card => {
    // Matches the five units this card is sold with, so used and surplus still add up to the
    // total.
    card.status = 'useup'
    Object.assign(card.service![0], { surplus: 0, used: 5 })
  },
  card => Object.assign(card, { useEndTime: endOf({ expireDay: '0,1,0' }, card.createdDate) }),
]

function seedSales(tenantId: string) {
  const kinds = cards.filter(ofTenant(tenantId))
  const own = members.filter(ofTenant(tenantId))
  // Only posts in a shop can sell, and trainees are left out.
  const sellers = posts.filter(post => post.tenantId === tenantId && post.shopId && post.roleName !== '实习生')
  const sessions = clerks
    .filter(({ roleId }) => sellers.some(({ id }) => id === roleId))
    .map(clerk => sessionOf(clerk, ''))
  // Sells one card and returns it. Reading the last row of memberCards works because a quantity of
  // 1 adds a single card. An amount of 0 gets no payment line.
  const sellTo = (at: number, card: Card, days: number) => {
    const { amount } = saleSums({ card, quantity: 1 })
    const payModes = amount ? [{ payMode: at % 2 ? 'CASH' : 'BANK_CARD', payMoney: amount }] : []
    const order = { card, member: own[at], quantity: 1, payModes, createdDate: daysAgo(days) }
    // Sales go round the sellers, so the bills are spread over clerks and shops.
    sell(sessions[at % sessions.length], order)
    return memberCards.at(-1)!
  }
  // The first member buys one card for each fate, 60 days ago. A card with a term of one month has
  // therefore ended by now.
  FATES.forEach((change, at) => change(sellTo(0, kinds[at], 60)))
  for (let at = 1; at < own.length; at++) {
    // Every third member gets no card here. Member 10 buys kind 3, 130 days ago, and as a multiple
    // of 5 also kind 2, 10 days ago. The fixed sums give the same spread each time.
    if (at % 3) sellTo(at, kinds[at % 7], (at * 13) % 170)
    if (at % 5 === 0) sellTo(at, kinds[(at * 3) % 7], at % 30)
  }
}
