/*
 * Reads and saves how a shop takes orders, in one record per shop for guests who scan a code and
 * another for all others. A save reads its fields, fetches the shop's record through `configOf`,
 * which creates it when needed, and merges the changes into it in place. Optional fields that are
 * absent arrive as undefined, which `merge` skips.
 */
import type { PickupSettings, SaleOrderConfig, ScanOrderConfigForm } from '@/store/goodsSaleOrderConfig/types'
import { checkReach, clerkInfo, clerks, shopOf, shops } from '../account/people'
import { get, post } from '../api'
import { merge, newId, own } from '../core/data'
import { filled, flag, list, oneOf, optional, price, text, texts, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { configOf, saleConfigs, scanConfigs } from './settings'

/* What a save leaves out stays as it was. */

const figure = optional(price) as Field<number | string | undefined>
/**
 * An empty text counts as given and overwrites the stored one; only an absent field is passed
 * over.
 */
const common = {
  id: optional(text),
  useScene: optional(oneOf('', 'SHOP_ONE_CODE', 'ONE_DESK_ONE_CODE')),
  openState: optional(oneOf('OPEN', 'CLOSE')),
  autoDiningOut: optional(flag),
  canMemberPickUp: optional(flag),
  leadtime: optional(text),
  shareCoverImg: optional(text),
  logoCoverImg: optional(text),
}

/* For guests in the shop */

const pickup = {
  pickupMethod: optional(oneOf('', 'self-service', 'delivering-table')),
  pickupPrefix: optional(text),
  minPickUpNum: figure,
  maxPickUpNum: figure,
  ignoreNum: optional(texts),
}
/**
 * `receivers` is not optional here: an absent one is read as an empty list and replaces what was
 * stored.
 */
const scan = {
  ...common,
  ...pickup,
  shopCodes: optional(list({ code: filled, codeName: filled })),
  sharedOrdering: optional(flag),
  payType: optional(oneOf('', 'pay-first', 'eat-first')),
  reservation: optional(flag),
  lockTimeBeforeReservation: figure,
  receivers: texts,
}

/** Pickup numbers run to 999 until a shop sets its own: none of its ways to serve could be saved without a range. */
const NUMBERS = { minPickUpNum: 1, maxPickUpNum: 999 }

get('/api/mealConfig/queryGoodsSaleOrderConfig', { fields: { type: oneOf('SCAN_CODE') } }, (_, { shop }) => {
  const config = scanConfigs.find(({ shopId }) => shopId === shop?.id)
  // The record holds only ids. They are answered as clerks, and an id without a clerk drops out.
  const receivers = clerks.filter(({ id }) => config?.receivers?.includes(id)).map(clerkInfo)
  // The order matters: stored numbers override the default range, and the clerks replace the
  // stored ids. A shop without a record gets 1 to 999 and no receivers.
  return { ...NUMBERS, ...config, receivers }
})
post<ScanOrderConfigForm>(
  '/api/mealConfig/saveAllConfig',
  { right: '3201', fields: scan },
  ({ id: _, shopCodes, ...changes }, session) => {
    const config = configOf(scanConfigs, shopOf(session))
    merge(config, changes)
    // Pickup settings or receivers may have been saved earlier, which creates a record without an
    // id. One that exists is kept.
    config.id ??= newId()
    // Comes after the merge, so that a first save with 'CLOSE' stays closed.
    config.openState ??= 'OPEN'
    // The form's `code` is stored as `qrCode`, which is why the list is kept out of the merge. An
    // empty list removes all codes, an absent one none.
    if (shopCodes) config.shopCodes = shopCodes.map(({ code: qrCode, codeName }) => ({ qrCode, codeName }))
  },
)
post<PickupSettings>('/api/mealConfig/settingPickupMethod', { right: '3201', fields: pickup }, (settings, session) => {
  const { pickupMethod, pickupPrefix, minPickUpNum, maxPickUpNum, ignoreNum } = merge(
    configOf(scanConfigs, shopOf(session)),
    settings,
  )
  // Answers with the merged state, so fields that this request left out come back with their
  // stored values.
  return { pickupMethod, pickupPrefix, minPickUpNum, maxPickUpNum, ignoreNum }
})
post(
  '/api/mealConfig/changeConfigOpenState',
  { right: '3201', fields: { id: filled, openState: oneOf('OPEN', 'CLOSE') } },
  ({ id, openState }, session) => {
    const config = configOf(scanConfigs, shopOf(session))
    // Until the first whole save the record has no id, so no request can match it and the state
    // cannot be switched.
    if (config.id !== id) refuse('点单设置不存在')
    config.openState = openState
  },
)
post(
  '/api/saveNoticeReceivers',
  { right: '3201', fields: { type: oneOf('SCAN_CODE'), shopId: filled, userIds: texts } },
  ({ shopId, userIds }, session) => {
    // The shop comes from the request and not from the session, so both its reach and its
    // enterprise are checked.
    checkReach(session, shopId)
    configOf(scanConfigs, own(shops, shopId, session)).receivers = userIds
  },
)

/* For all others */

const sale = {
  ...common,
  distributionScope: figure,
  distributionFee: figure,
  distributionTime: figure,
  startSendPrice: figure,
  estimatedDeliveryTime: optional(flag),
  deliveryInterval: figure,
  minPickUpNum: figure,
  maxPickUpNum: figure,
}

get('/api/goodsv3/queryGoodsSaleOrderConfig', {}, (_, { shop }) =>
  saleConfigs.find(({ shopId }) => shopId === shop?.id),
)
post<SaleOrderConfig>(
  '/api/goodsv3/saveGoodsSaleOrderConfig',
  { right: '3101', fields: sale },
  ({ id: _, ...changes }, session) => {
    // `merge` returns the stored record itself, so the id lands there, and only when it has none
    // yet.
    merge(configOf(saleConfigs, shopOf(session)), changes).id ??= newId()
  },
)
