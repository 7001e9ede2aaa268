import { DAY } from '@/core/date'
import { plus } from '@/core/money'
import type { Averages, RfmConfig } from '@/store/rfm/types'
import type { Session } from '../account/people'
import { holdsMoney, paidMoney, type Bill } from '../cashier/ledger'
import { ofTenant, table } from '../core/data'
import { bagOrders } from '../coupons/couponOrders'
import type { Visit } from '../members/members'
import { spendingChart } from '../members/roster'
import { billsOf } from './reports'

/*
 * Members by how recently, how often and for how much they buy. They are counted once a day, half an hour after the
 * settings have changed, and when somebody asks for it; until then all screens show them as they were counted last.
 */

interface Analysis {
  tenantId: string
  config: RfmConfig
  /** The settings by which was counted last, and when. */
  used: RfmConfig
  refreshTime: number
  /** When it is time to count again. */
  due: number
}
const YEAR = 365 * DAY

const analyses = table<Analysis>('rfmAnalyses')

export const NO_AVERAGES: Averages = { recency: 0, frequency: 0, monetary: 0 }
const FIRST: RfmConfig = {
  ...NO_AVERAGES,
  autoAcCalc: true,
  rangeDays: 30,
  bizScope: 'orderPay,writeOffCard,takeaway',
}

export const refresh = (analysis: Analysis) =>
  Object.assign(analysis, { used: analysis.config, refreshTime: Date.now(), due: Date.now() + DAY })

export function analysisOf({ tenant }: Session) {
  let analysis = analyses.find(ofTenant(tenant.id))
  if (!analysis) {
    analysis = { tenantId: tenant.id, config: FIRST, used: FIRST, refreshTime: 0, due: 0 }
    analyses.push(analysis)
  }
  return Date.now() < analysis.due ? analysis : refresh(analysis)
}

/* What members have bought */

interface Purchase extends Visit {
  memberId?: string
}

/** Group buying and video activities sell nothing here. */
const IN_SCOPE: Record<string, ((bill: Bill) => boolean) | undefined> = {
  orderPay: ({ bizMode, orderMethod }) => bizMode === 'pay' && orderMethod !== 'TAKE_OUT_FOOD',
  takeaway: ({ bizMode, orderMethod }) => bizMode === 'pay' && orderMethod === 'TAKE_OUT_FOOD',
  writeOffCard: ({ bizMode }) => bizMode === 'write-off',
}

const bagSales = ({ tenant }: Session, end: number): Purchase[] =>
  bagOrders.flatMap(({ tenantId, state, memberId, payMoney: money, payDate: time = Infinity }) =>
    tenantId === tenant.id && state === 'PAID' && time <= end ? { memberId, money, time } : [],
  )

/** A year of sales, less what was given back. One that was given back whole is none; a service off a card is free. */
export function purchases(session: Session, bizScope: string, end: number) {
  const scopes = bizScope.split(',')
  const bills = billsOf(session, { start: end - YEAR, end })
  const undoing = bills.filter(({ originalId }) => originalId)
  const sold = bills
    .filter(bill => bill.memberId && !bill.originalId && (holdsMoney(bill) || bill.orderStatus === 'normal'))
    .filter(bill => scopes.some(scope => IN_SCOPE[scope]?.(bill)))
    .map(bill => {
      const { id, memberId, bizMode, createdDate: time } = bill
      const parts = [bill, ...undoing.filter(({ originalId }) => originalId === id)]
      return { memberId, money: plus(...parts.map(paidMoney)), time, isFree: bizMode === 'write-off' }
    })
    .filter(({ money, isFree }) => money > 0 || isFree)
  return scopes.includes('couponBag') ? [...sold, ...bagSales(session, end)] : sold
}

/** A member's own figures, for her profile: as they are now. */
export function rfmOf(memberId: string, session: Session) {
  const { bizScope, rangeDays } = analysisOf(session).used
  const hers = purchases(session, bizScope, Date.now()).filter(purchase => purchase.memberId === memberId)
  return { rfmOpen: true, rangeDays, rfmECharts: spendingChart(hers, rangeDays) }
}
