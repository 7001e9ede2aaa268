import { formatDate } from '@/core/date'
import { getExpireByDay, isEmpty } from '@/core/text'
import { holdsServices } from './rules'
import type { CardInfo, CardLook, MemberCard, Validity } from './types'

interface FaceService {
  skuName?: string
  /** Of a card that is being made. */
  sku_name?: string
  num?: number
  surplus?: number
  unit?: string
  isGive?: boolean
  giveNum?: number
}

/** What the face shows of a card on sale, of a member's card and of the card on a bill. */
export interface FaceCard
  extends
    Partial<Omit<CardLook, 'cardType'>>,
    Validity,
    Partial<Pick<CardInfo, 'statusName' | 'stopSale' | 'surplus'>>,
    Partial<Pick<MemberCard, 'memberId' | 'bgImg' | 'useEndTime' | 'cardNo' | 'nfcNo'>> {
  cardType?: string
  status?: string
  storedValueMoney?: number | string
  presentMoney?: number | string
  discount?: number | string
  service?: FaceService[]
}

const BADGES: Partial<Record<string, string>> = {
  stop: '停卡中',
  useup: '已用完',
  expire: '已过期',
  unopen: '未开卡',
}

export const faceBadge = ({ status, cardType }: FaceCard) =>
  BADGES[status!] ?? (status === 'inuse' && cardType === 'time_interval' ? '使用中' : undefined)

interface ServiceTag {
  text: string
  gift?: boolean
}

/** One service with its units and what comes on top, or the first of several. */
export function serviceTags({ cardType, service }: FaceCard): ServiceTag[] {
  if (!service?.length || !holdsServices(cardType)) return []
  const [{ skuName, sku_name, num = -1, surplus = -1, unit = '', isGive, giveNum = 0 }] = service
  const name = skuName || sku_name
  if (service.length > 1) return [{ text: `${name}等共${service.length}项目可用` }]

  const units = num > 0 ? num : Math.max(num, surplus)
  const first = { text: `${isGive ? '赠' : ''}${name} ${units < 0 ? '' : units + unit}`, gift: isGive }
  return giveNum > 0 ? [first, { text: `加赠${giveNum}${unit}`, gift: true }] : [first]
}

/** A member's card knows its last day as soon as it is open; before, and on sale, there is only the rule. */
export function validityText({ useEndTime, expireDate, expireDay }: Validity & Pick<MemberCard, 'useEndTime'>) {
  if (useEndTime) return useEndTime === -1 ? '永久有效' : formatDate(useEndTime, 'yyyy-MM-dd')
  return expireDate || getExpireByDay(expireDay)
}

/** What is left on a member's stored-value card, also when that is nothing; cards on sale have no balance. */
export const balanceOf = ({ cardType, memberId, surplus }: FaceCard) =>
  cardType === 'store' && memberId && !isEmpty(surplus) ? surplus : undefined
