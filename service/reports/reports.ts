import { plus } from '@/core/money'
import type { Session } from '../account/people'
import { bills, dateOf, holdsMoney, incomeOf, type Bill } from '../cashier/ledger'

/*
 * Figures come from the bills of the till, so that all reports agree: what came in, less what went back, which has bills
 * of its own with negative amounts.
 */

interface Period {
  /** Absent for all shops; an empty one is a shop that nobody has. */
  shopId?: string
  start: number
  end: number
}

/** The bills of a period. A shop's staff see their own shop. */
export const billsOf = ({ tenant, shop }: Session, { shopId, start, end }: Period) => {
  const place = shop?.id ?? shopId
  const isThere = (bill: Bill) => place === undefined || bill.shopId === place
  return bills.filter(
    bill => bill.tenantId === tenant.id && isThere(bill) && dateOf(bill) >= start && dateOf(bill) <= end,
  )
}

/** Those that moved money. */
export const takings = (session: Session, period: Period) => billsOf(session, period).filter(holdsMoney)

export const income = (some: Bill[]) => plus(...some.map(incomeOf))

/** Bills that sold something; those that undo one are not customers. */
export const sales = (some: Bill[]) => some.filter(({ originalId }) => !originalId)
