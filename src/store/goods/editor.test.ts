import { expect, it } from 'vitest'
import { takeOver } from '@/core/catchUp'
import {
  attrChoices,
  boundNotice,
  editedBody,
  emptyForm,
  formatLimit,
  formOf,
  keepsRemoved,
  partsOf,
  rowNow,
  saveBody,
  saveRefusal,
  skuDrafts,
  storedParts,
  withPrices,
  withStock,
  withStockNow,
} from './editor'
import type { GoodsClassInfo, GoodsDetail, GoodsInfo, SkuDraft } from './types'

const main: GoodsClassInfo = {
  id: 'm',
  classificationName: '面食',
  base: true,
  label: 'goods',
  productClassificationId: 'p',
}
const other: GoodsClassInfo = { id: 'o', classificationName: '推荐', base: false, label: 'goods' }

const row = (attributeId: string, value: string) => ({
  attributeId,
  attributeName: attributeId,
  attributeValueId: value,
  valueText: value,
})
const detail: GoodsDetail = {
  id: 'g',
  goodsName: '拿铁',
  label: 'goods',
  showSignageLabel: 1,
  showNewProductLabel: 1,
  clazz: [main, other],
  attributes: [row('杯型', '大'), row('杯型', '小'), row('温度', '冰')],
  pattrs: [row('糖度', '少糖'), row('奶', '燕麦')],
  skus: [
    { id: 's1', skuPrice: 20, skuStock: 9, surplus: 4, attrs: '杯型,大;温度,冰' },
    { id: 's2', skuPrice: 18, surplus: -1, attrs: '杯型,小;温度,冰' },
  ],
}

it.each([
  ['100000', '100000'],
  ['100000.01', '99999.99'],
  ['12.345', '12.34'],
  ['', ''],
  ['-', ''],
])('a price typed as "%s" is "%s"', (typed, price) => expect(formatLimit(typed)).toBe(price))

it.each<[string, Partial<Parameters<typeof saveRefusal>[0]>, string | undefined]>([
  ['nothing is missing', { skus: [{ attr: [], skuPrice: 0 }] }, undefined],
  ['a picture is on its way', { pictures: ['a', undefined], classes: [] }, '请等待图片上传'],
  ['no main class', { classes: [other] }, '请选择商品主分类'],
  ['a SKU without a price', { skus: [{ attr: [], skuPrice: '' }] }, '请完善商品规格的价格信息'],
])('%s', (_, rest, refusal) =>
  expect(saveRefusal({ classes: [other, main], skus: [], pictures: ['a'], ...rest }, '商品')).toBe(refusal),
)

it('a stored goods goes back as it came: unlimited, with the values of each attribute', () => {
  const choices = attrChoices(detail)
  const skus = skuDrafts(detail, choices)
  expect(
    skus.map(({ id, skuStock, attr }) => [id, skuStock, attr.map(value => value.attributeValue).join('/')]),
  ).toEqual([
    ['s1', 4, '大/冰'],
    ['s2', '', '小/冰'],
  ])
  const body = saveBody(formOf(detail), { classes: detail.clazz, skus, pictures: ['pic'] }, choices, true)
  expect(body).toMatchObject({
    name: '拿铁',
    clazzIds: ['m', 'o'],
    productClassificationId: 'p',
    showSignageLabel: true,
    showNewProductLabel: false,
    attributes: [
      { attributeId: '糖度', values: ['少糖'] },
      { attributeId: '奶', values: ['燕麦'] },
    ],
    imgs: ['pic'],
  })
  expect(withStock(body.skus).map(({ skuStock }) => skuStock)).toEqual([4, -1])
  expect(withStock([{ attr: [], skuStock: 0 }])[0].skuStock).toBe(0)
})

it('what was sold while a goods was edited does not come back, unless somebody has typed the stock', () => {
  const now = { ...detail, skus: detail.skus.map(sku => ({ ...sku, surplus: 1 })) }
  const skus = skuDrafts(detail, [])
  const saved = (skuStock = skus[0].skuStock) =>
    withStockNow([{ ...skus[0], skuStock }, skus[1], { attr: [] }], detail, now).map(({ skuStock }) => skuStock)
  expect([saved(), saved('4'), saved('10'), saved('')]).toEqual([
    [1, 1, undefined],
    [1, 1, undefined],
    ['10', 1, undefined],
    ['', 1, undefined],
  ])
})

it('a price is saved as it stands in the form, also when it was typed back to what it was', () => {
  const now = { ...detail, skus: detail.skus.map(sku => ({ ...sku, skuPrice: 25 })) }
  const body = saveBody(formOf(detail), { classes: [main], skus: skuDrafts(detail, []), pictures: [] }, [], true)
  expect(editedBody(body, detail, now).skus.map(({ skuPrice }) => skuPrice)).toEqual([20, 18])
})

it('a stock that was sent by mistake is put right, though its answer was lost', () => {
  const [right] = skuDrafts(detail, [])
  const now = { ...detail, skus: detail.skus.map(sku => ({ ...sku, surplus: 400 })) }
  expect(withStockNow([right], detail, now, [{ ...right, skuStock: '400' }])[0].skuStock).toBe(4)
})

it('of two people who type prices, only those who type the same one are told of each other', () => {
  const choices = attrChoices(detail)
  const [large, small] = skuDrafts(detail, choices)
  const chosen = { classes: detail.clazz, skus: [{ ...large, skuPrice: '22' }, small], pictures: [] }
  const form = partsOf(formOf(detail), chosen, choices)
  const now = (...prices: number[]) =>
    storedParts({ ...detail, skus: detail.skus.map((sku, place) => ({ ...sku, skuPrice: prices[place] })) })
  expect(takeOver(form, storedParts(detail), now(20, 19))).toEqual([])
  expect(withPrices([large, small], form).map(({ skuPrice }) => skuPrice)).toEqual(['22', 19])
  expect(takeOver(form, storedParts(detail), now(25, 18))).toHaveLength(1)
  const withoutLarge = { ...detail, skus: detail.skus.slice(1) }
  expect(keepsRemoved(form, withoutLarge)).toBe(true)
  takeOver(form, { ...form }, storedParts(withoutLarge)) // nobody has typed a price
  expect(keepsRemoved(form, withoutLarge)).toBe(false)
})

it('whoever has only looked through the classes and SKUs, or typed the stock, has changed no part of a goods', () => {
  const choices = attrChoices(detail)
  const skus = skuDrafts(detail, choices).map(sku => ({ ...sku, skuStock: 1 }))
  const chosen = { classes: [other, { ...main, productCount: 7 }], skus: skus.reverse(), pictures: [] }
  expect(partsOf(formOf(detail), chosen, choices.reverse())).toEqual(storedParts(detail))
})

it.each<[string, Partial<GoodsInfo>[], string | undefined]>([
  [
    'by a SKU, whatever it is called',
    [
      { id: 'a', goodsName: '拿铁', classId: 'm' },
      { id: 'b', skuId: 's2' },
    ],
    'b',
  ],
  ['not by its class and name, which another may have', [{ id: 'a', goodsName: '拿铁', classId: 'o' }], undefined],
])('a goods that has another id is found %s', (_, rows, id) => expect(rowNow(detail, rows as GoodsInfo[])?.id).toBe(id))

it('what was taken off sale while it was edited stays off', () => {
  const opened = { ...detail, isShelves: true }
  const body = saveBody(formOf(opened), { classes: [main], skus: [], pictures: [] }, [], true)
  expect(editedBody(body, opened, { ...opened, isShelves: false }).isShelves).toBe(false)
})

it('a service has one SKU of its own, whatever was chosen while it was a goods', () => {
  const form = { ...emptyForm(), label: 'service' as const, goodsName: '洗剪吹', servicePrice: '68' }
  const left: SkuDraft[] = [{ attr: [], skuPrice: 1 }]
  const body = saveBody(form, { classes: [main], skus: left, pictures: [] }, [], false)
  expect(body).toMatchObject({ takeOutShow: false, isShelves: false })
  expect(body.skus).toEqual([
    {
      skuName: '洗剪吹',
      skuPrice: '68',
      memberPrice: '',
      packCharge: '',
      attr: [{ id: 'default', attributeId: 'default' }],
    },
  ])
})

it.each([
  [2, '该服务项目已绑定会员卡年卡、季卡，无法更改！'],
  [5, '该服务项目已绑定年卡、季卡、月卡等5张会员卡，无法更改！'],
])('a service that %i cards hold', (bindCard, notice) => {
  const bindCards = ['年卡', '季卡', '月卡', '周卡', '日卡'].slice(0, bindCard).map(card_name => ({ card_name }))
  expect(boundNotice({ ...detail, bindCard, bindCards })).toBe(notice)
})
