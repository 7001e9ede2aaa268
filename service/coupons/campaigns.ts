import { draw } from '../files'
import type { Session } from '../account/people'
import { own, table } from '../core/data'
import { refuse } from '../core/refusal'

/** Sells a coupon bag for a while at a better price. Each kind adds what is its own. */
export interface Campaign {
  id: string
  tenantId: string
  couponBagId: string
  title: string
  /** Sets that are left for it. */
  stock: number
  /** Yuan: alone or before, and what the campaign asks. */
  oriPrice: number
  collagePrice: number
  /** Where its coupons can be used. */
  shopList: string[]
  activityStartTime: number
  activityEndTime: number
  /** Orders per person; 0 or less is no limit. */
  limitOrderNum: number
  /** When its coupons end, whatever they say themselves. */
  validityEndTime?: number
  onShelf: boolean
  /** When it first went on the shelf. */
  publishTime?: number
  createdDate: number
  deleted?: boolean
}

type CampaignKind = 'collage' | 'video'
const kinds: Record<CampaignKind, Campaign[]> = { collage: [], video: [] }

/** The table of one kind, declared once by its area. */
export const campaignTable = <Row extends Campaign>(kind: CampaignKind): Row[] => {
  const rows = table<Row>(`${kind}Campaigns`)
  kinds[kind] = rows
  return rows
}

/** Those of all kinds. */
export const campaigns = () => Object.values(kinds).flat()
export const campaignOf = (wanted?: string) => campaigns().find(({ id }) => id === wanted)

export function ownCampaign<Row extends Campaign>(rows: Row[], id: string, session: Session) {
  const campaign = own(rows, id, session)
  return campaign.deleted ? refuse('活动不存在或已删除') : campaign
}

export const kindOf = ({ id }: Campaign): CampaignKind =>
  kinds.collage.some(campaign => campaign.id === id) ? 'collage' : 'video'

/** Whether a bag is sold that way, now or again. */
export const isLaunched = (couponBagId: string, kind: CampaignKind) =>
  kinds[kind].some(campaign => campaign.couponBagId === couponBagId && !campaign.deleted)

export const shelfState = ({ onShelf, stock }: Campaign) => (!onShelf ? 'SOLD_OUT' : stock > 0 ? 'RACKING' : 'SELL_OUT')

export const isOver = ({ activityEndTime }: Campaign, now = Date.now()) => activityEndTime < now

export function shelve(campaign: Campaign, onShelf: boolean, now = Date.now()) {
  if (onShelf && isOver(campaign, now)) refuse('该商品已过期，不能重新上架')
  campaign.onShelf = onShelf
  if (onShelf) campaign.publishTime ??= now
}

/** The picture's address, for the phone's album. */
export const posterOf = ({ title }: Campaign, { origin }: Session) => `${origin}/api/getFile/${draw(title, 'poster')}`
