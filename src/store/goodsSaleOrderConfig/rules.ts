import { isEmpty } from '@/core/text'
import type { PickupSettings, ScanOrderConfig, ScanOrderConfigForm } from './types'

/** What the shop says of picking up, without all else. */
export const pickupOf = ({ pickupMethod, pickupPrefix, minPickUpNum, maxPickUpNum, ignoreNum }: PickupSettings) => ({
  pickupMethod: pickupMethod ?? '',
  pickupPrefix: pickupPrefix ?? '',
  minPickUpNum: minPickUpNum ?? '',
  maxPickUpNum: maxPickUpNum ?? '',
  ignoreNum: ignoreNum ?? [],
})

/** Clerks who are told of new orders, whichever was chosen first. */
export const receiversOf = (ids: readonly string[]) => [...ids].sort()

/** The settings as their form has them: one code, and clerks by their ids. What the form does not know goes back as it came. */
export const toForm = ({ shopCodes, receivers, ...stored }: ScanOrderConfig) => ({
  ...stored,
  autoDiningOut: !!stored.autoDiningOut,
  sharedOrdering: !!stored.sharedOrdering,
  canMemberPickUp: !!stored.canMemberPickUp,
  reservation: !!stored.reservation,
  shopCodes: { code: shopCodes?.[0]?.qrCode ?? '', codeName: shopCodes?.[0]?.codeName ?? '' },
  receivers: receiversOf(receivers?.map(({ id }) => id) ?? []),
})
type ScanForm = ReturnType<typeof toForm>

/** What is missing, or nothing. */
export function scanFault(form: ScanForm) {
  if (!form.useScene) return '请选择点餐码方式'
  if (form.useScene === 'SHOP_ONE_CODE') {
    if (!form.shopCodes.code) return '请绑定二维码'
    if (!form.shopCodes.codeName) return '请输入二维码名称'
  }
  if (!form.pickupMethod) return '请选择取餐方式'
  if (!form.payType) return '请选择支付方式'
  if (!form.leadtime) return '请选择备货时间'
  if (form.reservation && isEmpty(form.lockTimeBeforeReservation)) return '请输入预定保留时长'
}

/** Tables with codes of their own leave the shop none. */
export const toSave = ({ shopCodes, ...form }: ScanForm): ScanOrderConfigForm => ({
  ...form,
  ...(form.useScene === 'SHOP_ONE_CODE' && { shopCodes: [shopCodes] }),
})

/** An empty end counts as 0. */
export const isRange = ({ minPickUpNum, maxPickUpNum }: PickupSettings) => Number(minPickUpNum) < Number(maxPickUpNum)

/** For numbers that both must be there. */
export function numbersFault(range: PickupSettings) {
  if (isEmpty(range.minPickUpNum)) return '请输入最小号'
  if (!isRange(range)) return '最小号应小于最大号'
  if (isEmpty(range.maxPickUpNum)) return '请输入最大号'
}
