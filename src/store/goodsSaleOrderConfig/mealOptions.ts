/*
 * Choices for the ordering settings, pairing the value that is stored with the Chinese text shown
 * for it.
 */
import type { PayType, PickupMethod, UseScene } from './types'

export const useSceneOptions: { value: UseScene; text: string; dsc: string }[] = [
  { value: 'SHOP_ONE_CODE', text: '全店一码', dsc: '全店通用一码，不区分餐桌' },
  { value: 'ONE_DESK_ONE_CODE', text: '一桌一码', dsc: '每个点餐码可多名顾客同时点餐' },
]

/** Minutes to prepare an order, as the service keeps them: as text. */
export const leadTimeOptions = () =>
  Array.from({ length: 12 }, (_, at) => ({ text: `${5 * (at + 1)}分钟`, value: String(5 * (at + 1)) }))

export const pickupMethodOptions: { value: PickupMethod; text: string }[] = [
  { value: 'self-service', text: '自助取餐' },
  { value: 'delivering-table', text: '送餐到桌' },
]

export const payTypeOptions: { value: PayType; text: string }[] = [
  { value: 'pay-first', text: '先付后吃' },
  { value: 'eat-first', text: '先吃后付' },
]

/**
 * Booleans, not text: an absent flag would equal neither value, which `toForm` prevents by turning
 * its four switches into true or false.
 */
export const switchOptions = [
  { value: true, text: '已开启' },
  { value: false, text: '已关闭' },
]
