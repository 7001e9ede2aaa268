/*
 * Keeps goods classes and the attributes and values that hang on them. A class row points to its
 * attributes through a second id, productClassificationId, which is created when it is first
 * needed. Saving a class goes through write, which fills the row and then updates or adds the
 * attributes one by one. Deleting, and changing an attribute's stock flag, first looks for goods
 * or SKUs that still use the thing and refuses if there are some.
 */
import type { AttributeValue, ClassAttribute, ClassSaveBody, GoodsLabel } from '@/store/goods/types'
import { shops, type Session } from '../account/people'
import { get, post } from '../api'
import { add, newId, own, remove } from '../core/data'
import { filled, flag, oneOf, records, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { goods } from './goods'
import {
  attributes,
  classesOf,
  classInfo,
  goodsClasses,
  sellClass,
  shopClasses,
  type Attribute,
  type GoodsClassRow,
} from './goodsClasses'

/** A class that was created without a type takes goods and services. */
get('/api/goodsv2/queryGoodsClassificationList', { fields: { type: text } }, ({ type }, session) =>
  classesOf(session)
    .filter(({ label }) => !type || !label || label === type)
    .map(classInfo),
)

/**
 * Shared by the add route and the edit route, which puts id in front. The type may be an empty
 * string, and write stores it as the row's label.
 */
const body = {
  logo: text,
  base: flag,
  type: oneOf<GoodsLabel | ''>('goods', 'service', ''),
  classificationName: filled,
  classificationDesc: text,
  attrList: records<ClassSaveBody['attrList'][number]>(),
}
type Body = Omit<ClassSaveBody, 'id' | 'sortNum'>

/** Only a main class has attributes; they are kept under an id of their own. */
function holderOf(row: GoodsClassRow) {
  // The id is made on the first call and stored, so later calls return the same one. Calling this
  // can therefore change the class, even where the caller only compares ids.
  row.productClassificationId ||= newId()
  return row.productClassificationId
}

/**
 * An entry of attrList whose id matches a stored attribute overwrites it; any other entry becomes
 * a new attribute. Attributes that the list leaves out stay: with A and B stored and only A sent,
 * B is untouched.
 */
function write(row: GoodsClassRow, { type, attrList, ...form }: Body) {
  Object.assign(row, form, { label: type })
  // A main class gets its attribute id even when attrList is empty.
  if (row.base) holderOf(row)
  for (const { attributeName, restrictiveStock, values, ...rest } of attrList) {
    const known = attributes.find(({ id }) => 'id' in rest && id === rest.id)
    // The spread comes after the new id, so a value that brings its own id keeps it and the SKUs
    // that name it still match.
    const written = values.map(value => ({ id: newId(), ...value }))
    if (known) Object.assign(known, { attributeName, restrictiveStock, values: written })
    else addAttribute(row, attributeName, restrictiveStock, written)
  }
}

/**
 * The classId stored here is the one from holderOf, not the row's own id; the query and the class
 * deletion below compare with the same one.
 */
const addAttribute = (row: GoodsClassRow, attributeName: string, restrictiveStock: boolean, values: AttributeValue[]) =>
  add(attributes, { tenantId: row.tenantId, classId: holderOf(row), attributeName, restrictiveStock, values })

/** A new class is sold in every shop. */
post<Body>('/api/goodsv3/addGoodsAndProductClassification', { right: '4006', fields: body }, (form, { tenant }) => {
  // The leading 0 gives Math.max a number when there are no classes yet, and a class without a
  // number counts as 0. Numbers 1, 2 and 5 give the new class 6; no classes give 1.
  const last = Math.max(0, ...classesOf({ tenant }).map(({ sortNum }) => sortNum ?? 0))
  const { classificationName, base, type: label } = form
  const row = add(goodsClasses, {
    tenantId: tenant.id,
    goodsIds: [],
    sortNum: last + 1,
    classificationName,
    base,
    label,
  })
  write(row, form)
  for (const { id, tenantId } of shops) if (tenantId === tenant.id) sellClass(id, row.id)
})
post<Body & { id: string }>(
  '/api/goodsv3/editGoodsAndProductClassification',
  { right: '4006', fields: { id: filled, ...body } },
  ({ id, ...form }, session) => {
    const row = own(goodsClasses, id, session)
    // Goods are saved with exactly one main class, so a main class that lists goods has to stay
    // one. The check precedes write, which changes the row in place.
    if (row.base && !form.base && row.goodsIds.length) refuse('该分类下有商品，不能取消主分类')
    write(row, form)
  },
)
post(
  '/api/goodsv3/deleteGoodsAndProductClassification/',
  { right: '4006', fields: { id: filled } },
  ({ id }, session) => {
    const row = own(goodsClasses, id, session)
    if (row.goodsIds.length) refuse('该分类已绑定商品或服务，不能删除')
    remove(goodsClasses, one => one === row)
    remove(shopClasses, ({ classId }) => classId === id)
    // Attributes go by the second id. If the class never got one, this compares with undefined,
    // which no attribute added through addAttribute has as its classId.
    remove(attributes, ({ classId }) => classId === row.productClassificationId)
  },
)
post(
  '/api/goodsv2/updateGoodsAndProductClassificationSort',
  { right: '4006', fields: { clazz: records<{ id: string; sortNum: number }>() } },
  ({ clazz }, session) => {
    // Classes that are not named keep their number. The reply is read after the loop, so it has
    // the new order.
    for (const { id, sortNum } of clazz) own(goodsClasses, id, session).sortNum = Number(sortNum)
    return classesOf(session).map(classInfo)
  },
)

/* Attributes */

const skusWith = (id: string) =>
  goods.flatMap(({ skus }) => skus).filter(({ attr }) => attr.some(pair => pair.id === id || pair.attributeId === id))
/**
 * Like skusWith, this takes the id of an attribute or of a value, but looks at the plain
 * attributes of the goods. An entry for attribute a with value v is found by either id; with empty
 * values it is found by neither.
 */
const goodsWith = (id: string) =>
  goods.filter(one =>
    one.attributes.some(({ attributeId, values }) => values.length && (attributeId === id || values.includes(id))),
  )

/**
 * Only current goods count: what the goods editor has moved to formerGoods does not hold an
 * attribute or value back.
 */
function checkUnused(id: string) {
  if (skusWith(id).length || goodsWith(id).length) refuse('该规格已绑定商品或服务，不能删除')
}

get(
  '/api/goodsv3/queryAttributesByClazzId',
  { fields: { productClassificationId: text, goodsClassificationId: text } },
  ({ productClassificationId, goodsClassificationId }, { tenant }): ClassAttribute[] => {
    // The caller sends the attribute holder's id or the class id that leads to it. If neither
    // gives a holder, the filter below lets nothing through and the reply is an empty list.
    const holder =
      productClassificationId || goodsClasses.find(({ id }) => id === goodsClassificationId)?.productClassificationId
    // A goods with three SKUs that use the attribute adds 3 to sc; pc counts goods that have it as
    // a plain attribute.
    return attributes
      .filter(({ tenantId, classId }) => tenantId === tenant.id && holder && classId === holder)
      .map(({ tenantId, ...row }) => ({ ...row, sc: skusWith(row.id).length, pc: goodsWith(row.id).length }))
  },
)
post(
  '/api/goodsv3/addClassAttribute',
  {
    right: '4006',
    fields: {
      attributeName: filled,
      restrictiveStock: flag,
      productClassificationId: text,
      goodsClassificationId: text,
    },
  },
  ({ attributeName, restrictiveStock, productClassificationId, goodsClassificationId }, session) => {
    const row =
      classesOf(session).find(
        row => row.id === goodsClassificationId || row.productClassificationId === productClassificationId,
      ) ?? refuse('分类不存在或已删除')
    // Names must differ within one class only. holderOf may create the id here, and addAttribute
    // then stores the attribute under that same id.
    if (attributes.some(one => one.classId === holderOf(row) && one.attributeName === attributeName))
      refuse('该分类下已存在该规格')
    return addAttribute(row, attributeName, restrictiveStock, [])
  },
)
post(
  '/api/goodsv2/updateClazzAttribute',
  { right: '4006', fields: { id: filled, attributeName: filled, restrictiveStock: flag } },
  ({ id, attributeName, restrictiveStock }, session) => {
    const row = own(attributes, id, session)
    // The name can change while the attribute is in use, as SKUs refer to it by id, but the stock
    // flag is fixed from the first use on.
    if (row.restrictiveStock !== restrictiveStock) checkUnused(id)
    Object.assign(row, { attributeName, restrictiveStock })
  },
)
post('/api/goodsv2/deleteClassAttribute/', { right: '4006', fields: { id: filled } }, ({ id }, session) => {
  const row = own(attributes, id, session)
  // A SKU names the attribute beside each value, so this check covers the values too. They live
  // inside the attribute's row and go with it.
  checkUnused(id)
  remove(attributes, one => one === row)
})

/** The attribute that has the value, and the value. */
function valueOf(id: string, session: Session) {
  // Values have no table of their own, so the search runs through the value lists of the
  // attributes. The call of own after it serves as a check, and its result is not used.
  const attribute =
    attributes.find(({ values }) => values.some(value => value.id === id)) ?? refuse('规格值不存在或已删除')
  own(attributes, attribute.id, session)
  return { attribute, value: attribute.values.find(value => value.id === id)! }
}

/**
 * The comparison is exact, and the same name may exist under another attribute.
 */
function checkNew(attribute: Attribute, name: string) {
  if (attribute.values.some(({ attributeValue }) => attributeValue === name)) refuse('该规格下已存在该规格值')
}

post(
  '/api/goodsv2/addClassAttributeValue',
  { right: '4006', fields: { attributeId: filled, attrValue: filled } },
  ({ attributeId, attrValue }, session) => {
    const attribute = own(attributes, attributeId, session)
    checkNew(attribute, attrValue)
    return add(attribute.values, { attributeValue: attrValue })
  },
)
post(
  '/api/goodsv2/updateClazzAttributeValue',
  { right: '4006', fields: { id: filled, attrValue: filled } },
  ({ id, attrValue }, session) => {
    const { attribute, value } = valueOf(id, session)
    checkNew(attribute, attrValue)
    // Changed in place, so the value keeps its id and its position in the attribute.
    value.attributeValue = attrValue
  },
)
post('/api/goodsv2/deleteClassAttributeValue/', { right: '4006', fields: { id: filled } }, ({ id }, session) => {
  const { attribute } = valueOf(id, session)
  // Here the id is a value's, which both searches behind checkUnused match as well.
  checkUnused(id)
  remove(attribute.values, value => value.id === id)
})
