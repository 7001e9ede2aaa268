/*
 * Holds the cashier's pay modes and finds them by id. Opened modes and deductions are separate
 * tables: `payModeOf` searches the opened ones first, then the deductions, and refuses an id that
 * neither has. `isOpened` looks at the opened ones alone, so an id that `payModeOf` resolves can
 * still count as not opened.
 */
import type { OpenPayMode } from '@/store/shop/types'
import { refuse } from '../core/refusal'
import { sign } from '../files'

/**
 * Both tables below read this while the module loads, so it must stand above them: a `const` used
 * before its declaration throws.
 */
const icons = {
  bubble: sign(145, 'M24 13c-7 0-12 4-12 10 0 3 2 6 5 8l-1 5 5-3c10 2 15-4 15-10s-5-10-12-10zM19 23l4 4 7-7'),
  hand: sign(214, 'M14 18h20M24 12v12M17 24h13c-2 6-7 10-14 12M19 26c3 5 8 9 14 10'),
  note: sign(12, 'M11 16h26v16H11zM24 21a3 3 0 1 0 0 6 3 3 0 0 0 0-6M16 24h.01M32 24h.01'),
  bankCard: sign(262, 'M11 16h26v17H11zM11 22h26M16 28h5'),
  phone: sign(178, 'M16 11h16v26H16zM22 32h4'),
  wallet: sign(38, 'M12 19h24v15H12zM12 19l17-6v6M31 26h5'),
  scan: sign(100, 'M13 19v-6h6M29 13h6v6M35 29v6h-6M19 35h-6v-6M13 24h22'),
  memberCard: sign(330, 'M11 15h26v18H11zM19 20a2 2 0 1 0 0 4 2 2 0 0 0 0-4M15 29c1-3 7-3 8 0M28 21h4M28 27h4'),
  lock: sign(150, 'M14 22h20v14H14zM18 22v-4a6 6 0 0 1 12 0v4M24 27v4'),
}

/** The ways of paying that every shop has opened. */
export const payModes: OpenPayMode[] = [
  { id: 'WECHAT', modeName: '微信支付', icon: icons.bubble, online: true, thirdType: 'wechat_micropay' },
  { id: 'ALIPAY', modeName: '支付宝', icon: icons.hand, online: true, thirdType: 'ali_micropay' },
  { id: 'CASH', modeName: '现金', icon: icons.note },
  { id: 'BANK_CARD', modeName: '银行卡', icon: icons.bankCard },
  { id: 'WECHAT_MINI', modeName: '微信小程序', icon: icons.phone },
]

/** What pays or lowers a bill without being opened: its name on the bill, and whether no money comes in by it. */
const deductions: Record<string, { modeName: string; icon?: string; isDiscount: boolean }> = {
  ML_DISCOUNT: { modeName: '会员等级折扣', isDiscount: true },
  CARD_DISCOUNT: { modeName: '储值卡折扣', isDiscount: true },
  CARD_BALANCE: { modeName: '储值卡', icon: icons.wallet, isDiscount: false },
  /** At a vending cabinet. */
  WECHAT_SCAN_CODE: { modeName: '微信扫码', icon: icons.scan, isDiscount: false },
  INTEGRAL: { modeName: '会员卡', icon: icons.memberCard, isDiscount: false },
  BOOK_DEPOSIT: { modeName: '预约押金', icon: icons.lock, isDiscount: false },
  coupon: { modeName: '优惠券', isDiscount: true },
  integral: { modeName: '积分抵扣', isDiscount: true },
  rudo_integral: { modeName: '联盟积分抵扣', isDiscount: true },
}

/** Any pay mode that a bill can name. */
export const payModeOf = (id: string): OpenPayMode & { isDiscount?: boolean } =>
  payModes.find(mode => mode.id === id) ??
  (Object.hasOwn(deductions, id) ? { id, ...deductions[id] } : refuse('支付方式不存在'))

/**
 * False for `CARD_BALANCE` or `coupon`, although `payModeOf` finds both. Case counts in ids:
 * `INTEGRAL` and `integral` are two different deductions.
 */
export const isOpened = (id: string) => payModes.some(mode => mode.id === id)
