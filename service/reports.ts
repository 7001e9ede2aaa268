import { plus } from '@/core/money'
import type { CustomerFigures } from '@/store/home'
import { get } from './api'
import { number, text } from './core/fields'
import { bills, paidMoney, type Bill } from './ledger'
import type { Session } from './people'

/*
 * Figures come from the bills of the till, so that all reports agree: what came in, less what went back, which has bills
 * of its own with negative amounts.
 */

interface Period {
  shopId: string
  start: number
  end: number
}

/** The bills that moved money in a period. A shop's staff see their own shop. */
export const takings = ({ tenant, shop }: Session, { shopId, start, end }: Period) => {
  const place = shop?.id ?? shopId
  return bills.filter(
    bill =>
      bill.tenantId === tenant.id &&
      (!place || bill.shopId === place) &&
      bill.createdDate >= start &&
      bill.createdDate <= end &&
      bill.orderStatus === 'paid',
  )
}

export const income = (some: Bill[]) => plus(...some.map(paidMoney))

/** Bills that sold something; those that undo one are not customers. */
export const sales = (some: Bill[]) => some.filter(({ originalId }) => !originalId)

const today = (shopId: string) => ({ shopId, start: new Date().setHours(0, 0, 0, 0), end: Date.now() })

get('/api/dailyTurnoverData', { fields: { shopId: text } }, ({ shopId }, session) =>
  income(takings(session, today(shopId))),
)
get('/api/cardConsumesMoney', { fields: { shopId: text } }, ({ shopId }, session) =>
  plus(
    ...takings(session, today(shopId)).flatMap(({ payDetail }) =>
      payDetail.filter(({ payMode }) => payMode === 'CARD_BALANCE').map(({ money }) => money),
    ),
  ),
)
get(
  '/api/individualTravelerData',
  { fields: { shopId: text, type: number } },
  ({ shopId, type }, session): CustomerFigures => {
    const theirs = takings(session, today(shopId)).filter(({ memberId }) => !memberId === (type === 1))
    return { sums: income(theirs), total: sales(theirs).length }
  },
)
