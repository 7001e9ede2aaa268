import type { OpenPayMode } from '@/store/shop/types'
import { refuse } from '../core/refusal'

/** The ways of paying that every shop has opened. */
export const payModes: OpenPayMode[] = [
  { id: 'WECHAT', modeName: '微信支付', online: true, thirdType: 'wechat_micropay' },
  { id: 'ALIPAY', modeName: '支付宝', online: true, thirdType: 'ali_micropay' },
  { id: 'CASH', modeName: '现金' },
  { id: 'BANK_CARD', modeName: '银行卡' },
  { id: 'WECHAT_MINI', modeName: '微信小程序' },
]

/** What pays or lowers a bill without being opened: its name on the bill, and whether no money comes in by it. */
const deductions: Record<string, { modeName: string; isDiscount: boolean }> = {
  ML_DISCOUNT: { modeName: '会员等级折扣', isDiscount: true },
  CARD_DISCOUNT: { modeName: '储值卡折扣', isDiscount: true },
  CARD_BALANCE: { modeName: '储值卡', isDiscount: false },
  /** At a vending cabinet. */
  WECHAT_SCAN_CODE: { modeName: '微信扫码', isDiscount: false },
  INTEGRAL: { modeName: '会员卡', isDiscount: false },
  BOOK_DEPOSIT: { modeName: '预约押金', isDiscount: false },
  coupon: { modeName: '优惠券', isDiscount: true },
  integral: { modeName: '积分抵扣', isDiscount: true },
  rudo_integral: { modeName: '联盟积分抵扣', isDiscount: true },
}

/** Any pay mode that a bill can name. */
export const payModeOf = (id: string): OpenPayMode & { isDiscount?: boolean } =>
  payModes.find(mode => mode.id === id) ??
  (Object.hasOwn(deductions, id) ? { id, ...deductions[id] } : refuse('支付方式不存在'))

export const isOpened = (id: string) => payModes.some(mode => mode.id === id)
