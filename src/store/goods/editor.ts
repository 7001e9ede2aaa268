import { sameId } from '@/core/ids'
import { isEmpty, typedAmount } from '@/core/text'
import { tilesOf } from '@/core/tiles'
import { skuKey } from './sku'
import type {
  AttrChoice,
  GoodsClassInfo,
  GoodsDetail,
  GoodsInfo,
  GoodsLabel,
  GoodsSaveBody,
  SkuDraft,
  StoredSku,
} from './types'

/*
 * A goods under edit: what its form holds. Its classes, attributes and SKUs are chosen on screens of their own and wait
 * in the store.
 */

export const BASE_NAMES: Record<GoodsLabel, string> = { goods: '商品', service: '服务' }

export const REMOVAL = '删除该商品后，门店将无法继续对该商品进行售卖！是否继续？'

export const emptyForm = () => ({
  goodsName: '',
  label: 'goods' as GoodsLabel,
  desc: '',
  /** Services only, down to the pack fee: a service is sold in one way. */
  unit: '',
  servicePrice: '' as SkuDraft['skuPrice'],
  serviceMemberPrice: '' as SkuDraft['memberPrice'],
  servicePackCharge: '' as SkuDraft['packCharge'],
  takeOutShow: false,
  memberCardDiscount: false,
  showSignageLabel: false,
  showNewProductLabel: false,
  deliverySinglePoint: false,
})
export type GoodsForm = ReturnType<typeof emptyForm>

export const mainClass = (classes: readonly GoodsClassInfo[]) => classes.find(({ base }) => base)

/** A price while it is typed: whatever is above 100000 becomes 99999.99. */
export const formatLimit = (text: string) => (Number(text) > 100_000 ? '99999.99' : typedAmount(text))

export const formatPackFee = (text: string) => typedAmount(text, { max: 99.99 })

export const isAffordable = (price: string) => isEmpty(price) || Number(price) <= 999_999.99

interface Chosen {
  classes: readonly GoodsClassInfo[]
  skus: readonly SkuDraft[]
  /** File ids; absent ones are not stored yet. */
  pictures: readonly (string | undefined)[]
}

/** Why the goods cannot be saved yet; the form's own fields have been checked. */
export function saveRefusal({ classes, skus, pictures }: Chosen, baseName: string) {
  if (pictures.some(id => !id)) return '请等待图片上传'
  if (!mainClass(classes)) return `请选择${baseName}主分类`
  if (skus.some(({ skuPrice }) => isEmpty(skuPrice))) return `请完善${baseName}规格的价格信息`
}

const DEFAULT_VALUE = { id: 'default', attributeId: 'default' }

export function saveBody(
  { goodsName, label, servicePrice, serviceMemberPrice, servicePackCharge, takeOutShow, ...form }: GoodsForm,
  { classes, skus, pictures }: Chosen,
  attributes: readonly AttrChoice[],
  isShelves?: boolean,
): GoodsSaveBody {
  const isService = label === 'service'
  const service = {
    skuPrice: servicePrice,
    memberPrice: serviceMemberPrice,
    packCharge: servicePackCharge,
    skuName: goodsName,
    attr: [DEFAULT_VALUE],
  }
  return {
    ...form,
    name: goodsName,
    label,
    isShelves,
    ...(isService && { takeOutShow }),
    clazzIds: classes.map(({ id }) => id),
    productClassificationId: mainClass(classes)?.productClassificationId,
    skus: isService ? [service] : [...skus],
    attributes: attributes
      .filter(({ restrictiveStock }) => !restrictiveStock)
      .map(({ id: attributeId, values }) => ({ attributeId, values: values.map(({ id }) => id) })),
    imgs: pictures.map(id => id!),
  }
}

/** What a shop changes of a goods that is not its own. */
export const shopSkus = (form: GoodsForm, skus: readonly SkuDraft[]): SkuDraft[] =>
  form.label === 'goods'
    ? [...skus]
    : skus.map(sku => ({
        ...sku,
        skuPrice: form.servicePrice,
        memberPrice: form.serviceMemberPrice,
        packCharge: form.servicePackCharge,
      }))

/** An edited goods says of every SKU how much is left; -1 is unlimited. */
export const withStock = (skus: GoodsSaveBody['skus']) =>
  skus.map(sku => ({ ...sku, skuStock: isEmpty(sku.skuStock) ? -1 : sku.skuStock }))

/* A stored goods */

export function formOf(detail: GoodsDetail): GoodsForm {
  const [first] = detail.skus ?? []
  const isOn = (flag?: number | boolean) => Number(flag) === 1
  const showSignageLabel = isOn(detail.showSignageLabel)
  return {
    goodsName: detail.goodsName,
    label: detail.label,
    desc: detail.desc ?? '',
    unit: detail.unit ?? '',
    servicePrice: first?.skuPrice ?? '',
    serviceMemberPrice: first?.memberPrice ?? '',
    servicePackCharge: first?.packCharge ?? '',
    takeOutShow: !!detail.takeOutShow,
    memberCardDiscount: !!detail.memberCardDiscount,
    showSignageLabel,
    // Only one of the two labels fits on a picture.
    showNewProductLabel: !showSignageLabel && isOn(detail.showNewProductLabel),
    deliverySinglePoint: isOn(detail.deliverySinglePoint),
  }
}

/** The rows of the values, gathered by attribute. */
export function attrChoices({ attributes, pattrs }: GoodsDetail): AttrChoice[] {
  const gather = (rows: GoodsDetail['attributes'], restrictiveStock: boolean) => {
    const choices = new Map<string, AttrChoice>()
    for (const { attributeId: id, attributeName, attributeValueId, valueText } of rows ?? []) {
      const choice = choices.get(id) ?? { id, attributeName, restrictiveStock, values: [] }
      choice.values.push({ id: attributeValueId, attributeValue: valueText, checked: true })
      choices.set(id, choice)
    }
    return [...choices.values()]
  }
  return [...gather(attributes, true), ...gather(pattrs, false)]
}

export function skuDrafts({ skus = [] }: GoodsDetail, choices: readonly AttrChoice[]): SkuDraft[] {
  const valueOf = (pair: string) => {
    const [attributeId, id] = pair.split(',')
    const value = choices.find(choice => choice.id === attributeId)?.values.find(value => value.id === id)
    return value ? { ...value, attributeId } : []
  }
  return skus.map(({ attrs, surplus, ...sku }) => ({
    ...sku,
    skuStock: stockOf({ surplus, ...sku }),
    attr: (attrs ?? '').split(';').flatMap(valueOf),
  }))
}

function stockOf({ surplus, skuStock }: Pick<StoredSku, 'surplus' | 'skuStock'>) {
  const left = isEmpty(surplus) ? skuStock : surplus
  return Number(left) === -1 ? '' : left
}

/** What a goods is chosen to be sold in. */
export interface Specs {
  chooseAttr: AttrChoice[]
  skus: SkuDraft[]
}

export function specsOf(detail: GoodsDetail): Specs {
  const chooseAttr = attrChoices(detail)
  return { chooseAttr, skus: skuDrafts(detail, chooseAttr) }
}

const SKU_FIELDS = ['skuName', 'coverPic', 'skuCode', 'skuPrice', 'memberPrice', 'packCharge', 'skuStock'] as const
const skuPart = ({ attr }: SkuDraft, field: string) => `${field} ${skuKey(attr)}`

/** What two people may change of one goods, part by part, whatever the order in which it was chosen. */
export const partsOf = (form: GoodsForm, { classes, skus, pictures }: Chosen, choices: readonly AttrChoice[]) => ({
  ...Object.fromEntries(skus.flatMap(sku => SKU_FIELDS.map(field => [skuPart(sku, field), sku[field] ?? '']))),
  ...form,
  classes: String(classes.map(({ id }) => id).sort()),
  pictures: String(pictures),
  /** Which values are chosen, and which SKUs there are. */
  set: [skuKey(choices.flatMap(({ values }) => values)), ...skus.map(({ attr }) => skuKey(attr)).sort()].join(' '),
})
export type GoodsParts = ReturnType<typeof partsOf>
type Parts = Record<string, unknown>

export function storedParts(detail: GoodsDetail) {
  const { chooseAttr, skus } = specsOf(detail)
  const pictures = tilesOf(detail.imgs).map(({ id }) => id)
  return partsOf(formOf(detail), { classes: detail.clazz ?? [], skus, pictures }, chooseAttr)
}

/**
 * The SKUs of a goods that others may have changed since it was `shown`, once it is known which `parts` stand. The stored
 * ones give the rows, unless somebody here has changed their set, or insists on one that was removed; whoever may only
 * change the prices can do neither.
 */
export function standingSpecs(
  parts: Parts,
  shown: Parts,
  own: Specs,
  stored: GoodsDetail,
  baseReadonly: boolean,
): Specs {
  const now = storedParts(stored)
  /** Where a field was empty before, nobody has been asked: the row goes. */
  const insists = Object.keys(shown).some(part => !(part in now || isEmpty(shown[part]) || isEmpty(parts[part])))
  const { chooseAttr, skus } = !baseReadonly && (parts.set !== now.set || insists) ? own : specsOf(stored)
  /** Of a removed row only what was typed here: all else stays as it was, also what a SKU lacks. */
  const standing = (sku: SkuDraft) =>
    SKU_FIELDS.flatMap(field => {
      const value = parts[skuPart(sku, field)]
      return value === undefined || value === (sku[field] ?? '') ? [] : [[field, value]]
    })
  return { chooseAttr, skus: skus.map(sku => ({ ...sku, ...Object.fromEntries(standing(sku)) })) }
}

/** The row of a goods that somebody has edited: it lives on under another id, with its SKUs. Another one may have its name. */
export const rowNow = ({ skus = [] }: GoodsDetail, rows: readonly GoodsInfo[]) =>
  rows.find(({ skuId }) => skus.some(({ id }) => sameId(id, skuId)))

/** Why a service that cards hold stays as it is. */
export function boundNotice({ bindCard = 0, bindCards = [] }: GoodsDetail) {
  const names = bindCards.slice(0, 3).map(({ card_name }) => card_name)
  if (bindCard > 3) return `该服务项目已绑定${names.join('、')}等${bindCard}张会员卡，无法更改！`
  return `该服务项目已绑定会员卡${names.join('、')}，无法更改！`
}
