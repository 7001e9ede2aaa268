import { endOfDay, formatDate, getDateTime } from '@/core/date'
import type { CommissionState, IssueWay, PromotionDetail, PromotionQuery, PromotionRecord } from './types'

/** When a commission will be paid, as far as that is known. */
export function payoutText({
  planIssueTime,
  rewardDateType,
  rewardDays,
}: Pick<PromotionRecord, 'planIssueTime' | 'rewardDateType' | 'rewardDays'>) {
  if (planIssueTime) return formatDate(planIssueTime, 'yyyy-MM-dd')
  if (rewardDateType !== 'writeOff') return ''
  return rewardDays ? `核销后${rewardDays}天` : '核销后'
}

/** What a record says of its commission in the list. */
export function commissionText(record: PromotionRecord) {
  const texts: Partial<Record<CommissionState, string>> = {
    not_issue: `预计到账${payoutText(record)}`,
    issued: `到账时间${record.rewardIssueTime ? formatDate(record.rewardIssueTime, 'yyyy-MM-dd') : ''}`,
    none: '无返佣',
    refund_none: '订单取消，无返佣',
  }
  return texts[record.state]
}

/** Whether a commission can be paid by now. */
export const isDue = ({ state, planIssueTime }: Pick<PromotionRecord, 'state' | 'planIssueTime'>, now: number) =>
  state === 'not_issue' && !!planIssueTime && planIssueTime <= now

export const COMMISSION_OUTCOMES: Record<CommissionState, string> = {
  not_issue: '等待发放佣金...',
  route: '等待发放佣金...',
  issued: '佣金已发放',
  none: '无佣金',
  refund_none: '用户已退单 无佣金',
}

export const ISSUE_WAYS: Record<IssueWay, string> = { offline: '线下支付', weixin: '打款到微信零钱' }

/** How far an order has come on its way to a paid commission, in per cent. */
export function progressOf({ state, rewardDateType, writeDate }: PromotionDetail) {
  if (state === 'none' || state === 'refund_none' || state === 'issued') return 100
  if (rewardDateType !== 'writeOff') return 75
  return writeDate ? 83 : 50
}

export interface Step {
  text: string
  time?: number
  isAhead?: boolean
}

export function stepsOf(record: PromotionDetail): Step[] {
  const { state, createdDate, rewardDateType, writeDate, orderState } = record
  const steps: Step[] = [
    { text: '浏览商品', time: record.viewsDate || createdDate },
    { text: '下单', time: createdDate },
  ]
  if (state === 'none') return steps
  if (rewardDateType === 'writeOff' && writeDate) steps.push({ text: '订单核销', time: writeDate })
  if (orderState === 'REFUND') steps.push({ text: '已退单', time: record.refundDate })
  if (state === 'issued') steps.push({ text: '发放佣金', time: record.rewardIssueTime })
  if (state === 'not_issue') steps.push({ text: '发放佣金', time: record.planIssueTime, isAhead: true })
  return steps
}

/* The filter of the list */

export const noPromotionFilter = () => ({
  /** Days, "yyyy-MM-dd", of the order and of the payment; each counts in full. */
  startTime: '',
  endTime: '',
  accountStartTime: '',
  accountEndTime: '',
  goodsName: '',
})
export type PromotionFilter = ReturnType<typeof noPromotionFilter>

export const promotionQuery = (filter: PromotionFilter): Omit<PromotionQuery, 'state'> => ({
  goodsName: filter.goodsName,
  startTime: filter.startTime && getDateTime(filter.startTime),
  endTime: filter.endTime && endOfDay(filter.endTime),
  accountStartTime: filter.accountStartTime && getDateTime(filter.accountStartTime),
  accountEndTime: filter.accountEndTime && endOfDay(filter.accountEndTime),
})
