/*
 * Holds the tables of classes, attributes and the pairs of shop and class, with helpers to read
 * and extend them. classesOf sorts a filtered copy, so the table keeps its own order, and classes
 * without a number come last.
 */
import type { ClassAttribute, GoodsClassInfo } from '@/store/goods/types'
import type { Session } from '../account/people'
import { ofTenant, table } from '../core/data'

export interface GoodsClassRow extends GoodsClassInfo {
  tenantId: string
  /** Its goods, in their order. */
  goodsIds: string[]
}

export interface Attribute extends ClassAttribute {
  tenantId: string
}

export const goodsClasses = table<GoodsClassRow>('goodsClasses')
export const attributes = table<Attribute>('attributes')

/** Which shop sells which class. */
export const shopClasses = table<{ shopId: string; classId: string }>('shopClasses')

export const sells = (shopId: string, id: string) =>
  shopClasses.some(row => row.shopId === shopId && row.classId === id)

export function sellClass(shopId: string, classId: string) {
  // The check keeps each pair single, so repeating the call changes nothing.
  if (!sells(shopId, classId)) shopClasses.push({ shopId, classId })
}

/** In the order in which they are shown. */
export const classesOf = ({ tenant }: Pick<Session, 'tenant'>) =>
  goodsClasses.filter(ofTenant(tenant.id)).sort((a, b) => (a.sortNum ?? Infinity) - (b.sortNum ?? Infinity))

/**
 * The tenant and the goods ids stay out of the result; a class with three goods ids gets a
 * productCount of 3.
 */
export const classInfo = ({ goodsIds, tenantId, ...row }: GoodsClassRow): GoodsClassInfo => ({
  ...row,
  productCount: goodsIds.length,
})
