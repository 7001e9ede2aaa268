/*
 * Handles what happens to a card after its sale: using up services, stopping, resuming, deleting,
 * and finding cards to pay with. Each action checks the status first, then changes the held card
 * in place. Opening, writing off, stopping and resuming also write a bill through record, so they
 * show in the history. The status leads from 'unopen' to 'inuse', and from there to 'stop' and
 * back or to 'useup'.
 */
import { DAY, today } from '@/core/date'
import { plus } from '@/core/money'
import { endOf } from '@/store/card/period'
import { holdsServices, mostUnits } from '@/store/card/rules'
import type { CardChange } from '@/store/card/types'
import type { WriteOff } from '@/store/member/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { writeBill, type Bill } from '../cashier/ledger'
import { figure, filled, flag, list, number, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { countVisit, memberOf } from '../members/members'
import { billCard } from './cardSales'
import { canPay, cardsOf, memberCardOf, resume, stops, type HeldCard } from './memberCards'

/* What is done with a card that a member holds. */

function record(session: Session, card: HeldCard, bill: Pick<Bill, 'bizMode'> & Partial<Bill>) {
  const { id: memberId, memberName, mobileNo } = memberOf(card.memberId, session)
  // The bill is spread last, so a caller can replace the defaults, such as the amount of 0.
  writeBill(session, { amount: 0, card: billCard(card), memberId, memberName, mobileNo, ...bill })
}

/**
 * Starts the term of a card that waited for its first use. An end of -1 means the card never ends,
 * and then no remaining days are recorded.
 */
function open(session: Session, card: HeldCard) {
  const useEndTime = endOf(card, Date.now())
  Object.assign(card, { status: 'inuse', useEndTime })
  const surplusDay = useEndTime === -1 ? undefined : Math.round((useEndTime - Date.now()) / DAY)
  record(session, card, { bizMode: 'open-card', useEndTime, surplusDay })
}

post<Omit<WriteOff, 'services'> & { services: { id: string; num: number }[] }>(
  '/api/writeOffCard',
  {
    right: '1003',
    fields: {
      memberId: filled,
      memberCardId: filled,
      services: list({ id: filled, num: number }),
      remark: text,
      memberCanSeeRemark: flag,
    },
  },
  ({ memberCardId, services, remark }, session) => {
    const card = memberCardOf(memberCardId, session)
    // An unopened card is allowed, since the write-off itself opens it.
    if (!holdsServices(card.cardType) || !['inuse', 'unopen'].includes(card.status))
      refuse('该会员卡已用完、停用或过期，不能核销')
    // shopId is the shop that sold the card. A card sold without one isn't bound to a shop.
    if (!card.universal && card.shopId && card.shopId !== session.shop?.id) refuse('该会员卡不能跨店使用')
    // All rows are checked before any is changed, so a refusal at the second service leaves the
    // first untouched.
    const chosen = services.map(({ id, num }) => {
      const row = card.service?.find(row => row.id === id) ?? refuse('服务项目不存在')
      // Written as a negation so that NaN is refused too.
      if (!(num > 0)) refuse('请选择扣减服务以及扣减数量')
      if (num > mostUnits(card, row)) refuse(`${row.skuName}的可用次数不足`)
      return { row, num }
    })
    if (!chosen.length) refuse('请选择扣减服务以及扣减数量')

    // Must come after the checks, or a refused write-off would already have started the term.
    if (card.status === 'unopen') open(session, card)
    for (const { row, num } of chosen) {
      // Without a limit the surplus stays -1 and only used grows. With 12 left, taking 2 leaves
      // 10.
      if (row.surplus !== -1) row.surplus -= num
      row.used = plus(row.used, num)
      // wfCount goes up by one for each write-off, whatever the number of units.
      Object.assign(row, { wfCount: plus(row.wfCount, 1), wfDay: today() })
    }
    // One service without a limit keeps the card in use, since its -1 never equals 0.
    if (card.service!.every(({ surplus }) => surplus === 0)) card.status = 'useup'
    countVisit(card.memberId, { money: 0, time: Date.now() })
    // Comes after the deduction, so the surplus on the bill is what remains.
    record(session, card, {
      bizMode: 'write-off',
      service: chosen.map(({ row: { skuName, unit, surplus }, num }) => ({ skuName, unit, surplus, used: num })),
      serviceNum: plus(...chosen.map(({ num }) => num)),
      shopRemark: remark,
    })
  },
)

/* Stopping and resuming */

const change = ({ service = [], status }: HeldCard): CardChange => ({ services: service, status })

post('/api/stopMemberCard', { right: '2005', fields: { id: filled, stopDay: figure } }, ({ id, stopDay }, session) => {
  const card = memberCardOf(id, session)
  // A missing or zero maxStopDay gives a falsy number and no limit. With 30, a stop of 0 or 31
  // days is refused.
  const most = Number(card.maxStopDay)
  if (card.status !== 'inuse') refuse('只有使用中的会员卡可以停卡')
  if (most && (stopDay < 1 || stopDay > most)) refuse(`停卡最长不超过${most}天`)
  card.status = 'stop'
  // The newest stop goes first. Zero days are stored as '--', a stop without a set end.
  stops.unshift({
    memberCardId: id,
    stopDay: stopDay || '--',
    stopDate: Date.now(),
    stopType: '手动停卡',
    preUseEndTime: -1,
  })
  record(session, card, { bizMode: 'stop-card', stopDay })
  return change(card)
})

post('/api/recoveryMemberCard/', { right: '2005', fields: { id: filled } }, ({ id }, session) => {
  const card = memberCardOf(id, session)
  if (card.status !== 'stop') refuse('该会员卡没有停卡')
  // resume runs first, as part of the argument, and the days it returns go on the bill.
  record(session, card, { bizMode: 'recovery-card', stopDay: resume(card, '手动复卡') })
  return change(card)
})

get('/api/stopCardRecord', { fields: { memberCardId: filled } }, ({ memberCardId }, session) => {
  // Called for its check alone, before the stops of that card are given out.
  memberCardOf(memberCardId, session)
  return stops.filter(stop => stop.memberCardId === memberCardId)
})

// The row is kept with status 'del', so the sale still counts while heldOf no longer lists the
// card.
post('/api/delMemberCard/', { right: '2005', fields: { id: filled } }, ({ id }, session) => {
  memberCardOf(id, session).status = 'del'
})

/* Paying */

getPage('/api/memberCanUseStoreCardList', { fields: { memberId: filled } }, ({ memberId }, session) =>
  cardsOf(memberOf(memberId, session).id).filter(canPay),
)
// The card must be fit for paying as well as bear the number; otherwise the answer is undefined.
get('/api/queryStoreCardByNfc', { fields: { memberId: filled, nfcNo: filled } }, ({ memberId, nfcNo }, session) =>
  cardsOf(memberOf(memberId, session).id).find(card => canPay(card) && card.nfcNo === nfcNo),
)
