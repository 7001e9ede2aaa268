// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type { CardInfo, MemberCard } from '@/store/card/types'
import type { CardSaleAnswer, MemberInfo } from '@/store/member/types'
import { clerk } from '../testing'
import { stops } from './memberCards'

type Clerk = Awaited<ReturnType<typeof clerk>>

/**
 * Both sessions and the card list are shared by all the tests, so what one test changes is still
 * there for the next.
 */
let owner: Clerk
let manager: Clerk
let cards: CardInfo[]
beforeAll(async () => {
  owner = await clerk()
  manager = await clerk('13800138003')
  // `called` searches this one answer, so a card past the first fifty would not be found, and its
  // `used` stays as it was before any test sold a card.
  cards = (await owner.get<CardInfo[]>('/api/cardList', { size: '50' })).data
})

const called = (name: string) => cards.find(({ cardName }) => cardName === name)!
/**
 * The member is looked up again by number and the first match is taken, so each test brings a
 * number of its own.
 */
const newMember = async (mobileNo: string) => {
  await owner.post('/api/addMember', { mobileNo, label: [] })
  return profile((await owner.get<MemberInfo[]>('/api/queryMemberByPage', { searchWords: mobileNo })).data[0].id)
}
const profile = async (memberId: string) =>
  (await owner.get<MemberInfo & { cards: MemberCard[] }>('/api/queryMemberById', { memberId })).data

/**
 * A stored-value card is charged at what it stores, any other at its price, and a free card is
 * sent without pay lines. `rest` is spread last, so a test can replace any single part of a sale
 * that is otherwise in order.
 */
const sell = (member: MemberInfo, card: CardInfo, rest: object = {}) => {
  const money = card.storedValueMoney || card.price || 0
  const payModes = money ? [{ payMode: 'CASH', payMoney: money }] : []
  const sale = { memberId: member.id, cardId: card.id, payModes, chargeMoney: money, realMoney: money, ...rest }
  return manager.post<CardSaleAnswer>('/api/applyCard', sale)
}

it('sells a card, whose services can be taken off until none is left', async () => {
  let member = await newMember('18800000001')
  // `used` is set apart as the count before the sale, so that the test holds however many were
  // sold earlier.
  const { used = 0, ...card } = called('剪发十次卡')
  expect((await sell(member, card)).code).toBe(200)
  expect((await owner.get<CardInfo>('/api/cardDetail', { cardId: card.id })).data.used).toBe(used + 1)

  member = await profile(member.id)
  expect(member).toMatchObject({ hasCardType: 'times_count', canuseWFCard: 1, conMoney: 580, conTimes: 1 })
  const [held] = member.cards!
  const [service] = held.service!
  expect([service.total, service.surplus]).toEqual([12, 12])

  const writeOff = (num: number) =>
    manager.post('/api/writeOffCard', {
      memberId: member.id,
      memberCardId: held.id,
      services: [{ ...service, num }],
    })
  // Of 12 pieces 13 are refused and nothing is taken. Then 11 leave 1, so 2 are refused as well,
  // and the last 1 uses the card up. `wfCount` ends at 2 because it counts the write-offs of the
  // day that went through, not the pieces.
  expect((await writeOff(13)).message).toBe('洗剪吹的可用次数不足')
  await writeOff(11)
  expect((await writeOff(2)).message).toBe('洗剪吹的可用次数不足')
  await writeOff(1)
  member = await profile(member.id)
  expect(member.cards![0]).toMatchObject({ status: 'useup', service: [{ surplus: 0, used: 12, wfCount: 2 }] })
  expect(member.canuseWFCard).toBe(0)
})

it('keeps a card back until it is paid for, and takes everything back with its bill', async () => {
  const before = await newMember('18800000002')
  const card = called('百元储值卡')
  const payModes = [
    { payMode: 'WECHAT', payMoney: 60 },
    { payMode: 'CASH', payMoney: 40 },
  ]
  // The cash line is settled at once but the 60 by WECHAT wait, so the whole bill stays unpaid and
  // the member's list of cards is still empty.
  const { bizId, onLinePayModes } = (await sell(before, card, { payModes })).data
  expect(onLinePayModes).toEqual([{ payMode: 'WECHAT', payMoney: 60, thirdType: 'wechat_micropay' }])
  expect((await profile(before.id)).cards).toEqual([])

  await manager.post('/api/doBillPay', { bizId, authCode: '130000000000000000', payMoney: 60, payMode: 'WECHAT' })
  expect(await profile(before.id)).toMatchObject({ canuseStoreCard: 1, conMoney: 100, cards: [{ surplus: 100 }] })
  await manager.post('/api/reverseBill', { bizId })
  // The whole profile is compared, so visits, money and points of the sale must be gone as well as
  // the card.
  expect(await profile(before.id)).toEqual(before)
})

// Each row changes one thing in a sale that `sell` would otherwise send in full. The money stays
// that of one card even where `quantity` is higher.
it.each<[string, string, object, string]>([
  ['a price of yesterday', '剪发十次卡', { chargeMoney: 480 }, '会员卡价格已变更，请重新选择会员卡'],
  ['too little money', '剪发十次卡', { payModes: [{ payMode: 'CASH', payMoney: 500 }] }, '支付金额不正确'],
  [
    'a coupon that she has not',
    '剪发十次卡',
    { coupon: { couponId: 'x', payMode: 'coupon', payMoney: 9 } },
    '优惠券已不能使用，请重新选择',
  ],
  ['more than there are', '开业限量卡', { quantity: 4 }, '会员卡已售罄'],
  ['a paused card', '夏季停售卡', {}, '会员卡已停售'],
  ['an expired card', '去年的周年庆卡', {}, '会员卡已停售'],
  ['two of what is sold once', '新客体验卡', { quantity: 2 }, '该会员卡每个顾客只能购买一次'],
])('refuses %s', async (_, name, rest, message) => {
  const [member] = (await owner.get<MemberInfo[]>('/api/queryMemberByPage')).data
  expect((await sell(member, called(name), rest)).message).toBe(message)
})

it('makes a stopped card good for as many days longer as it was stopped', async () => {
  const member = await newMember('18800000003')
  await sell(member, called('团操季卡'))
  // The end is read before the stop, as the measure for the days that are added later.
  const { id, useEndTime } = (await profile(member.id)).cards![0]
  expect((await manager.post('/api/stopMemberCard', { id, stopDay: 31 })).message).toBe('停卡最长不超过30天')
  await manager.post('/api/stopMemberCard', { id, stopDay: 30 })
  // `stops` is newest first, so the first one is the stop just made. Moving its start back stands
  // in for waiting: after 5 of 30 days the card is still stopped.
  stops[0].stopDate -= 5 * 86_400_000
  expect((await profile(member.id)).cards![0].status).toBe('stop')
  // Now 31 days have gone by, but `upToDate` resumes the card as of the planned end, so 30 days
  // are added and not 31.
  stops[0].stopDate -= 26 * 86_400_000
  const [card] = (await profile(member.id)).cards!
  expect([card.status, (card.useEndTime! - useEndTime!) / 86_400_000]).toEqual(['inuse', 30])
})

it('pauses a card for customers, in words and in deeds', async () => {
  // The halt outlives this test, so it takes a card that no other test here sells.
  const { id: cardId } = called('永久理疗次卡')
  await owner.post(`/api/cardStatus/${cardId}/halt`)
  const { data } = await owner.get<CardInfo>('/api/cardDetail', { cardId })
  expect(data).toMatchObject({ status: 'halt', stopSale: true, statusName: '暂停出售' })
})
