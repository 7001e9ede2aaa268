import { formatDate } from '@/core/date'
import { sameId } from '@/core/ids'
import { minus, plus, times, unsigned } from '@/core/money'
import { getAttrText } from './cart'
import { cleanTypeOptions, isUnpaidFor } from './cleanTypes'
import type { BillCard, BizDetail, BizMode, PayDetailLine } from './types'

/* What the detail of a bill says and offers. */

const REFUNDS: BizMode[] = ['reverse-pay', 'refund-pay', 'reverse-device-pay', 'refund-device_pay']

/** Money was paid back. */
export const isRefund = ({ bizMode }: Pick<BizDetail, 'bizMode'>) => REFUNDS.includes(bizMode)

/** It lowered the price; no money came in by it. */
export const isDeduction = ({ isDiscount, payMode }: PayDetailLine) => isDiscount || payMode === 'CARD_DISCOUNT'
const isPoints = ({ payMode }: PayDetailLine) => payMode === 'integral' || payMode === 'rudo_integral'
const yuan = (money?: number) => unsigned(money).toFixed(2)

/** One line for each way of paying. */
const mergedByMode = (lines: PayDetailLine[]) =>
  [...new Set(lines.map(({ payMode }) => payMode))].map((payMode): PayDetailLine => {
    const same = lines.filter(line => line.payMode === payMode)
    return {
      ...same[0],
      money: plus(...same.map(({ money }) => money)),
      canRefundMoney: plus(...same.map(({ canRefundMoney }) => canRefundMoney)),
    }
  })

/** What was taken off a bill, what came in for it and how, and what is still missing. */
export function accountOf({ payDetail = [], orderStatus, payAmount }: BizDetail) {
  const realPayList = mergedByMode(payDetail.filter(line => !isDeduction(line)))
  const storeCard = payDetail.find(({ payMode }) => payMode === 'CARD_BALANCE')
  const payMoney = plus(...realPayList.map(({ money }) => money))
  const isOwed = orderStatus === 'unpaid' && !!payAmount
  return {
    discountList: payDetail.filter(isDeduction),
    realPayList,
    storeCard,
    payMoney,
    // What is payable leaves out what the stored-value card has paid.
    surplusMoney: isOwed ? minus(plus(payAmount, storeCard?.money), payMoney) : 0,
  }
}

export type Account = ReturnType<typeof accountOf>

/** The amount above everything, with its sign where money has moved. */
export function headline(bill: BizDetail, { payMoney, surplusMoney }: Account) {
  const { orderMethod, cleanType, orderStatus, amount } = bill
  const hasLines = !!bill.payDetail?.length
  if (orderMethod === 'SCAN_CODE') return `¥${isUnpaidFor(cleanType) ? 0 : yuan(hasLines ? payMoney : amount)}`
  if (!hasLines) return `¥${yuan(amount)}`
  if (orderStatus === 'unpaid') return `¥${yuan(surplusMoney)}`
  return `${payMoney < 0 ? '- ' : '+'}${yuan(payMoney)}`
}

/** What the customer asks for now: an application that was answered may come before it. */
export const claimOf = <Claim extends { state?: string }>({ refApply }: { refApply?: Claim[] }) =>
  refApply?.find(({ state }) => state !== 'PASS' && state !== 'REFUSE') ?? refApply?.[0]

export function stateText(bill: BizDetail) {
  const { orderStatus, cleanType } = bill
  if (orderStatus === 'unpaid') return '待支付'
  if (orderStatus === 'cancel') return '已取消'
  if (isRefund(bill)) return '已退款'
  if (orderStatus === 'refund_applying')
    return claimOf(bill)?.applyType === 'order_refund' ? '申请退菜' : '申请取消订单'
  return (isUnpaidFor(cleanType) && cleanTypeOptions.find(({ key }) => key === cleanType)?.val) || '已收款'
}

export function stateIcon(bill: BizDetail) {
  if (['unpaid', 'refund_applying'].includes(bill.orderStatus)) return 'orderWait'
  if (bill.orderStatus === 'cancel') return 'orderClose'
  return isRefund(bill) ? 'refresh' : 'orderFinish'
}

/** The SKUs of all goods, with what they cost by the list. */
export const soldSkus = ({ goods = [] }: BizDetail) =>
  goods.flatMap(({ goodsName, isDiscount, skus = [] }) =>
    skus.map(sku => ({
      ...sku,
      goodsName,
      isDiscount,
      listMoney: times(sku.price, sku.amount),
      attrs: getAttrText(sku),
    })),
  )

const pointsOf = ({ useIntegral, rudoIntegral }: PayDetailLine) => unsigned(useIntegral || rudoIntegral)

/** How a discount came about: the points it took, or its rate. */
export function discountNote(line: PayDetailLine) {
  if (isPoints(line)) return `使用${pointsOf(line)}积分`
  const ratio = Number(line.discountRatio ?? 1)
  if (ratio === 0 || ratio === 1) return ''
  return `${line.payMode === 'CARD_DISCOUNT' ? '储值卡专享' : ''}${times(ratio, 10)}折优惠`
}

export interface Fact {
  name: string
  /** Each on a line of its own. */
  values: string[]
  /** Ways of paying, with their pictures, in place of values. */
  payments?: PayDetailLine[]
}
export type FactRow = [name: string, value: string | number | string[] | undefined | false | null]

/** Only what there is something to say about. */
export const facts = (...rows: FactRow[]): Fact[] =>
  rows.flatMap(([name, value]) => (value || value === 0 ? { name, values: [value].flat().map(String) } : []))

const fee = (paid: number | undefined, listed: number) => [`实付¥${unsigned(paid)}`, `¥${unsigned(listed)}`]

/** What a refund has given back. */
function refundFacts(bill: BizDetail, { discountList, payMoney, realPayList }: Account): Fact[] {
  const given = discountList.flatMap((line): FactRow[] => {
    const points = pointsOf(line)
    if (isPoints(line)) return [['使用积分退还', [`使用${points}积分抵¥${unsigned(line.money)}`, `+ ${points}积分`]]]
    return line.payMode === 'coupon' ? [['使用优惠券退还', '1张']] : []
  })
  const returned = realPayList.map(line => ({ ...line, money: unsigned(line.money) }))
  return [
    ...facts(
      ['包装费', !!bill.packCharge && `¥${unsigned(bill.packCharge)}`],
      ['配送费', !!bill.distributionFee && `¥${unsigned(bill.distributionFee)}`],
      ['退款合计', `¥${yuan(payMoney)}`],
    ),
    ...(realPayList.length ? [{ name: '退款方式', values: [], payments: returned }] : []),
    ...facts(
      ...given,
      ['获赠积分', !!bill.gainIntegral && `本单消费获赠积分${bill.gainIntegral}积分`],
      ['退款时间', formatDate(bill.createdDate, 'yyyy-MM-dd HH:mm')],
      ['订单号', bill.orderNo],
    ),
  ]
}

/** How the price came about, from the list to what was collected. */
function priceFacts(bill: BizDetail, { discountList, payMoney }: Account): Fact[] {
  const { orderStatus, goods, refundMoney = 0 } = bill
  const isOpen =
    orderStatus === 'unpaid' || (orderStatus === 'refund_applying' && claimOf(bill)?.applyType === 'order_cancel')
  const isWhole = bill.allRefund || bill.beReversed
  const isTakenBack = orderStatus === 'paid' && !goods?.length && (isWhole || refundMoney > 0)
  const takenBack = isTakenBack ? [isWhole ? '全额退款' : `已退款(¥${yuan(refundMoney)})`] : []
  return [
    ...facts(
      ['包装费', !!bill.packCharge && fee(bill.salePackCharge, bill.packCharge)],
      ['配送费', !!bill.distributionFee && fee(bill.saleDistributionFee, bill.distributionFee)],
      ['售出数量', !!bill.cards?.length && !!bill.soldAmount && `${bill.soldAmount}张`],
      ['消费总价', `¥${unsigned(bill.amount)}`],
    ),
    ...discountList.map(line => ({
      name: line.payModeName,
      values: [
        `${discountNote(line)} - ¥${unsigned(line.money)}`.trim(),
        ...(bill.bizMode === 'device_pay' && line.rudoCompanyName ? [line.rudoCompanyName] : []),
      ],
    })),
    ...facts(['本次实收金额', [isOpen ? '未支付' : `¥${yuan(payMoney)}`, ...takenBack]]),
  ]
}

export const moneyFacts = (bill: BizDetail, account: Account) =>
  isRefund(bill) ? refundFacts(bill, account) : priceFacts(bill, account)

const left = ({ surplus = 0, unit }: NonNullable<BizDetail['service']>[number]) =>
  surplus === -1 ? '不限' : `${surplus}${unit || '次'}`

/** Who, where, when and how. */
export function billFacts(bill: BizDetail, { realPayList, storeCard, surplusMoney }: Account): Fact[] {
  const { card, service = [], gainIntegral } = bill
  const isSale = !isRefund(bill)
  const isWriteOff = bill.bizMode === 'write-off' && !!card
  const unit = service.find(({ used }) => used)?.unit ?? ''
  return [
    ...facts(
      ['订单号', isSale && bill.orderNo],
      ['交易类型', bill.bizModeName],
      ['操作人员', bill.orderMethod !== 'TAKE_OUT_FOOD' && bill.nickName],
      ['交易地点', bill.shopName || bill.tenantName || ''],
      ['桌\u2003\u2003台', bill.goods?.[0]?.dinnerTableName],
      ['调整金额', isWriteOff && `${bill.serviceNum ?? 0}${unit}`],
      ['会员卡名', isWriteOff && card.cardName],
    ),
    ...(isWriteOff ? [{ name: '剩余额度', values: service.map(line => `${line.skuName}\u2003${left(line)}`) }] : []),
    ...facts(
      ['调整金额', bill.bizMode === 'balance-adjustments' && bill.integral],
      ['交易时间', isSale && formatDate(bill.payTime || bill.createdDate, 'yyyy年MM月dd日 HH:mm')],
      ['会员积分', isSale && !!gainIntegral && `${gainIntegral > 0 ? '获得' : ''}${gainIntegral}积分`],
    ),
    ...(isSale && realPayList.length ? [{ name: '付款方式', values: [], payments: realPayList }] : []),
    ...facts(
      ['储值卡', isSale && storeCard && `${storeCard.money > 0 ? '- ' : ''}¥${unsigned(storeCard.money)}`],
      ['储值卡号', isSale && (storeCard?.nfcNo || storeCard?.cardNo)],
      ['剩余应付', surplusMoney > 0 && `¥${surplusMoney}`],
      ['退单原因', bill.refundReason],
      ['备注', bill.shopRemark],
    ),
  ]
}

/** The face of a sold card. Bills write discounts from 0 to 1, and what a stored-value card holds as its first service. */
export function soldCard({ discount, service, ...card }: BillCard): BillCard {
  const [value] = service ?? []
  const held = card.cardType === 'store' && { storedValueMoney: value?.num, presentMoney: value?.giveNum }
  return { ...card, service, discount: times(discount, 10), ...held }
}

/** What the detail offers to do, in the order of its buttons. */
export type BillAction = 'cancel' | 'add' | 'settle' | 'collect' | 'refund' | 'reverse'

interface Rights {
  /** The shop of the clerk's post. */
  shopId?: string
  canReverse: boolean
  canRefund: boolean
}

export function billActions(bill: BizDetail, account: Account, rights: Rights): BillAction[] {
  const { payMoney, surplusMoney } = account
  const { orderStatus, goods, refundMoney = 0 } = bill
  if (orderStatus === 'unpaid' && !bill.payDetail?.length && goods?.length) return ['cancel', 'add', 'settle']
  if (orderStatus === 'unpaid' && surplusMoney > 0) return ['cancel', 'collect']

  const isSale = ['pay', 'device_pay'].includes(bill.bizMode) && !bill.originalId
  const isWhole = orderStatus === 'paid' && !bill.allRefund && !bill.beReversed
  const isOwn = sameId(bill.shopId, rights.shopId)
  const hasRight = rights.canReverse || rights.canRefund
  if (!isSale || !isWhole || !isOwn || !hasRight || refundMoney > payMoney) return []
  return [
    ...((payMoney ? rights.canRefund : goods?.length) ? ['refund' as const] : []),
    ...(rights.canReverse && !refundMoney ? ['reverse' as const] : []),
  ]
}

/** Why so much cannot be collected now; nothing when it can. */
export function collectFault(money: number | string, surplusMoney: number, payMode?: string) {
  if (money === '') return '请输入收款金额！'
  if (Number(money) < 0.01) return '收款金额必须大于0'
  if (Number(money) > surplusMoney) return '收款金额不能超出剩余应收金额！'
  if (!payMode) return '请选择支付方式！'
}
