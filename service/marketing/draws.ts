import type { DrawForm } from '@/store/draw/types'
import { table } from '../core/data'

/** A lottery as it was made. */
export interface Draw extends DrawForm {
  id: string
  tenantId: string
  name: string
  createdDate: number
  /** How often customers have looked at it. */
  views: number
}

/** A turn of the wheel. Customers turn it in an app of their own. */
interface Turn {
  id: string
  drawId: string
  mobileNo: string
  payAmount: number
  createdDate: number
  /** The place of the prize that it won. */
  won?: number
}

export const draws = table<Draw>('draws')
export const turns = table<Turn>('drawTurns')
