import { sameId } from '@/core/ids'
import type { BookServiceChange, BookServiceConfig, BookServiceConfigDetail, ConfigType } from './types'

/** The settings under edit: times are "HH:mm", and `shopClerkList` are the clerks that were ticked. */
export type ConfigDraft = Omit<BookServiceConfig, 'openState' | 'goodsIds'> & { openState: boolean }

type Named = { id: string }

export const newConfig = (configType: ConfigType, shopBookIndustryId: string): ConfigDraft => ({
  shopBookIndustryId,
  configType,
  openState: true,
  peopleNum: 1,
  depositMoney: '',
  toDoorFee: '',
  farthestToDoorDis: '',
  businessStartTime: '08:00',
  businessEndTime: '17:59',
  serviceInterval: '',
  checkClerk: true,
  memCanCancel: true,
  bookCancelLimitTimeType: 'NO-LIMIT',
  bookCancelLimitTime: '',
  advanceBookTime: '',
  bookRule: '',
  shopClerkList: [],
  periodBookNum: '',
})

const toMinute = (time = '') => time.split(':').slice(0, 2).join(':')

/** Of what is stored only the settings are taken, each as the service has sent it. */
export function storedConfig({ bookServiceConfig: stored, shopClerkList }: BookServiceConfigDetail): ConfigDraft {
  const settings = Object.keys(newConfig('TO_SHOP', '')).map(name => [name, stored[name as keyof typeof stored]])
  return {
    ...(Object.fromEntries(settings) as ConfigDraft),
    openState: stored.openState === 'OPEN',
    businessStartTime: toMinute(stored.businessStartTime),
    businessEndTime: toMinute(stored.businessEndTime),
    shopClerkList: (shopClerkList ?? []).map(({ id }) => id),
  }
}

/** What is saved for the chosen goods. Clerks who are no longer there are no longer on offer. */
export const configBody = (
  draft: ConfigDraft,
  goods: readonly Named[],
  clerks: readonly Named[],
): BookServiceConfig => ({
  ...draft,
  openState: draft.openState ? 'OPEN' : 'CLOSE',
  goodsIds: goods.map(({ id }) => id),
  businessStartTime: `${draft.businessStartTime}:00`,
  businessEndTime: `${draft.businessEndTime}:59`,
  shopClerkList: draft.checkClerk
    ? clerks.filter(({ id }) => isTicked(draft.shopClerkList, id)).map(({ id }) => id)
    : [],
})

export const isTicked = (ids: string[], id: string) => ids.some(one => sameId(one, id))

export const changeBody = (id: string, body: BookServiceConfig): BookServiceChange => ({
  id,
  ...body,
  configId: id,
  goodsId: body.goodsIds[0],
})
