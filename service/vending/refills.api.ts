/*
 * Takes in refills of a cabinet and reads them back, as a list by period and as a detail grouped
 * by goods. Saving hands over to refill, which changes the stock and stores the record. Reading
 * relies on what the record kept of each slot at that time, and takes just the name and code from
 * the cabinet as it is now.
 */
import type { ReplenishDetailData, ReplenishRow } from '@/store/machine/types'
import { getPageInData, get, post } from '../api'
import { newestFirst, own } from '../core/data'
import { filled, list, number, oneOf, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { ownCabinet } from './cabinets'
import { refill, refills, suppliedBy } from './refills'

post(
  '/api/replenish/saveDeviceReplenish',
  {
    right: '10009',
    fields: {
      deviceId: filled,
      replenishType: oneOf('HANDLE', 'ONE_CLICK'),
      replenishDetails: list({ stockId: filled, supplyNum: number }),
      pics: texts,
      remark: text,
    },
  },
  ({ deviceId, replenishDetails, pics, remark }, session) => {
    // refill would accept an empty list and store a record without slots.
    if (!replenishDetails.length) refuse('暂无商品补货')
    refill(session, ownCabinet(deviceId, session), replenishDetails, { pics, remark })
  },
)

getPageInData(
  '/api/replenish/queryReplenishByPage',
  { right: '10010', fields: { deviceId: filled, startTime: number, endTime: number } },
  ({ deviceId, startTime, endTime }, session) => {
    // Ties the question to the session, since the filter below goes by deviceId alone.
    const { deviceName } = ownCabinet(deviceId, session)
    return refills
      .filter(one => one.deviceId === deviceId && one.createdDate >= startTime && one.createdDate <= endTime)
      .sort(newestFirst)
      .map(({ id, createdDate: replenishTime, slots }): ReplenishRow => ({
        id,
        replenishId: id,
        deviceName,
        supplyTotal: suppliedBy(slots),
        replenishTime,
      }))
  },
)
get(
  '/api/replenish/queryReplenishDetail',
  { right: '10010', fields: { replenishId: filled } },
  ({ replenishId }, session): ReplenishDetailData => {
    const { deviceId, slots, pics, supplyUserName, createdDate, remark } = own(refills, replenishId, session)
    const { deviceName, deviceCode } = ownCabinet(deviceId, session)
    return {
      device: { deviceName, deviceCode },
      replenishRecord: { supplyTotal: suppliedBy(slots), supplyUserName, createdDate, remark, pics: pics.join() },
      replenishDetail: [...new Set(slots.map(({ skuid }) => skuid))].map(skuid => {
        // A Set keeps the order of first appearance, and each skuid comes from these slots, so
        // children has at least one entry. Two slots of the same goods, with 3 in and 1 out, make
        // one group with two children.
        const children = slots.filter(slot => slot.skuid === skuid)
        const { skuName = '', attributeValue } = children[0]
        return { skuName, attributeValue, children }
      }),
    }
  },
)
