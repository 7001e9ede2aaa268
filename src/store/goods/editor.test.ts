/*
 * Checks the way of a goods through its editor: from the stored detail to form, choices and SKU
 * drafts, and back to the body that is saved. A second group plays two people editing the same
 * goods, where `partsOf` breaks each side into comparable parts, `takeOver` settles them and
 * `standingSpecs` builds the rows that remain. The rest covers price limits, refusals, services
 * and finding a goods again under a new id.
 */
import { expect, it } from 'vitest'
import { takeOver } from '@/core/catchUp'
import {
  attrChoices,
  boundNotice,
  emptyForm,
  formatLimit,
  formOf,
  partsOf,
  rowNow,
  saveBody,
  saveRefusal,
  skuDrafts,
  specsOf,
  standingSpecs,
  storedParts,
  withStock,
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

/**
 * One text serves as id and name alike, so expectations can be read without a lookup.
 */
const row = (attributeId: string, value: string) => ({
  attributeId,
  attributeName: attributeId,
  attributeValueId: value,
  valueText: value,
})
/**
 * `s1` has both a stock and a surplus, to show that the surplus wins; `s2` is unlimited. Both
 * labels are on, though the form keeps one. `attributes` make up the SKUs, while `pattrs` are sent
 * beside them.
 */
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

// The limit itself is still allowed; a cent more falls to 99999.99.
it.each([
  ['100000', '100000'],
  ['100000.01', '99999.99'],
  ['12.345', '12.34'],
  ['', ''],
  ['-', ''],
])('a price typed as "%s" is "%s"', (typed, price) => expect(formatLimit(typed)).toBe(price))

// Each case changes a form that could be saved. The one with the picture lacks a main class as
// well, which pins the order of the checks. A price of 0 counts as given; an empty one does not.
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
  // The draft shows unlimited stock as an empty text, which has to become -1 again on the way out.
  expect(withStock(body.skus).map(({ skuStock }) => skuStock)).toEqual([4, -1])
  // Nothing left must not turn into unlimited, so 0 may not be treated as empty.
  expect(withStock([{ attr: [], skuStock: 0 }])[0].skuStock).toBe(0)
})

/** Sold in sizes, each written as "size price left name". */
const inSizes = (sizes: string): GoodsDetail => {
  // Prices stay texts, as if typed, while what is left becomes a number. A size without a fourth
  // word has no `skuName` at all.
  const skus = sizes.split(', ').map(size => {
    const [id, skuPrice, surplus, skuName] = size.split(' ')
    return { id, skuPrice, surplus: Number(surplus), skuName, attrs: `杯型,${id}` }
  })
  return { ...detail, skus, attributes: skus.map(({ id }) => row('杯型', id)) }
}

it.each<[string, typed: string, stored: string, stands: string, asked?: string[], baseReadonly?: boolean]>([
  [
    'what was typed here stands, else what is stored by now',
    '大 22 9, 小 15 9',
    '大 20 8, 小 16 9',
    '大 22 8, 小 16 9',
  ],
  ['both have typed the same', '大 22 9, 小 15 9', '大 25 9, 小 15 9', '大 22 9, 小 15 9', ['skuPrice 大']],
  ['both have typed it alike', '大 22 9, 小 15 9', '大 22 9, 小 15 9', '大 22 9, 小 15 9'],
  ['one is removed', '大 22 9, 小 15 9', '大 20 9', '大 22 9'],
  ['one is removed in which she has typed', '大 20 9, 小 16 9', '大 21 9', '大 21 9, 小 16 9', ['skuPrice 小']],
  ['one is removed in which she has only filled in a name', '大 20 9, 小 15 9 小杯', '大 20 9', '大 20 9'],
  ['who may only change prices can not keep it', '大 20 9, 小 16 9', '大 21 9', '大 21 9', ['skuPrice 小'], true],
  [
    'one is added here, and one named',
    '大 20 9, 小 15 9, 特 30 9',
    '大 20 9 加大, 小 15 9',
    '大 20 9 加大, 小 15 9, 特 30 9',
  ],
  ['one is added here, and one removed', '大 20 9, 小 15 9, 特 30 9', '大 20 9', '大 20 9, 小 15 9, 特 30 9', ['set']],
])('of a goods that two people edit, %s', (_, typed, stored, stands, asked = [], baseReadonly = false) => {
  // The state from which both sides started; `typed` is what this editor made of it, `stored` what
  // the other one saved meanwhile.
  const opened = inSizes('大 20 9, 小 15 9')
  const own = specsOf(inSizes(typed))
  const parts = partsOf(formOf(opened), { classes: detail.clazz, skus: own.skus, pictures: [] }, own.chooseAttr)
  // Has to run before `standingSpecs`, since it also brings `parts` up to date. In the first case
  // the stock of 大 was left at 9 here and is stored as 8; with the old part, 9 would be laid over
  // the stored row.
  expect(takeOver(parts, storedParts(opened), storedParts(inSizes(stored)))).toEqual(asked)
  // With `baseReadonly` the stored rows are used even if a removed SKU was typed in, so 小 goes.
  // Otherwise a typed price of 16 against the 15 first shown keeps the editor's own rows.
  const { skus } = standingSpecs(parts, storedParts(opened), own, inSizes(stored), baseReadonly)
  const told = skus.map(({ attr, skuPrice, skuStock, skuName }) => [attr[0].id, skuPrice, skuStock, skuName].join(' '))
  expect(told.map(sku => sku.trim()).join(', ')).toBe(stands)
  expect(skus.flatMap(sku => Object.values(sku))).not.toContain('') // what they lack they still lack
})

// Order must not count as a change: classes, SKUs and choices are all turned round, and a class
// carries an extra `productCount`, yet the parts are equal. Otherwise merely opening those screens
// would look like an edit.
it('whoever has only looked through the classes and SKUs has changed no part of a goods', () => {
  const choices = attrChoices(detail)
  const skus = skuDrafts(detail, choices)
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

it('a service has one SKU of its own, whatever was chosen while it was a goods', () => {
  const form = { ...emptyForm(), label: 'service' as const, goodsName: '洗剪吹', servicePrice: '68' }
  // A leftover from the time as a goods; its price of 1 must not reach the body, where the form's
  // 68 stands.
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
  // There are as many names as cards. Up to three are all listed; with five, the notice names the
  // first three and gives the total.
  const bindCards = ['年卡', '季卡', '月卡', '周卡', '日卡'].slice(0, bindCard).map(card_name => ({ card_name }))
  expect(boundNotice({ ...detail, bindCard, bindCards })).toBe(notice)
})
