import type { CardInfo } from '@/store/card/types'
import { table } from './core/data'

/** A card that the enterprise sells. */
export interface Card extends CardInfo {
  tenantId: string
  createdDate: number
  /** The shops that sell it. */
  shopIds: string[]
}

export const cards = table<Card>('cards')
