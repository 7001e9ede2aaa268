/** Yuan, as a number or as somebody has typed it; nothing and an empty text both mean that none is set. */
export type Price = number | string | null

/** "goods" is a product, "service" something done for the customer. */
export type GoodsLabel = 'goods' | 'service'

/** A class in the side bar of a goods list. */
export interface GoodsClass {
  id: string
  classificationName: string
  /** How many goods the class has under the filters of the list. */
  total: number
}

/** A class as its owner manages it. */
export interface GoodsClassInfo {
  id: string
  classificationName: string
  /** A main class: its attributes span the SKUs of its goods. Every goods has exactly one. */
  base: boolean
  label: GoodsLabel | ''
  /** A file id. */
  logo?: string
  /** From 1. */
  sortNum?: number | null
  classificationDesc?: string
  /** Names the attributes of a main class. */
  productClassificationId?: string
  productCount?: number
}

export interface ClassOrder {
  clazz: { id: string; sortNum: number }[]
}

/** Without an `id` a class is created. */
export interface ClassSaveBody {
  id?: string
  logo: string
  base: boolean
  type: GoodsLabel | ''
  classificationName: string
  sortNum: number | null
  classificationDesc: string
  attrList: (ClassAttribute | NewAttribute)[]
}

export interface AttributeValue {
  id: string
  attributeValue: string
}

export interface ClassAttribute {
  id: string
  attributeName: string
  /** Whether its values have a stock of their own, and so span the SKUs. */
  restrictiveStock: boolean
  /** The `productClassificationId` of its class. */
  classId?: string
  /** How many SKUs and how many goods use it: while any does, `restrictiveStock` is fixed. */
  sc?: number
  pc?: number
  values: AttributeValue[]
}

/** An attribute of a class that is not saved yet. */
export interface NewAttribute {
  attributeName: string
  restrictiveStock: boolean
  values: { attributeName: string; attributeValue: string }[]
}

export interface NewClassAttribute {
  attributeName: string
  restrictiveStock: boolean
  productClassificationId?: string
  goodsClassificationId?: string
}

export interface AttributeChange {
  id: string
  productClassificationId?: string
  attributeName: string
  restrictiveStock: boolean
}

/** A goods in a list, once for each class that it is listed under. */
export interface GoodsInfo {
  id: string
  goodsName: string
  /** A file id. */
  coverPic?: string
  label: GoodsLabel
  /** The class it is listed under here. */
  classId: string
  isShelves: boolean
  monthSales?: number
  /** Whether a member card's discount applies. */
  memberCardDiscount?: boolean
  skuCount: number
  /** The SKU of a goods that leaves nothing to choose. */
  skuId?: string
  /** What is left of a goods with one SKU; -1 is unlimited. */
  surplus?: number
  /** What is left of each SKU, joined by ","; -1 is unlimited. */
  goodsSurplus?: string
  /** Above 1 somebody must choose a specification. */
  skuAttrCount?: number
  productAttrCount?: number
  pcCount?: number
  setMenu?: boolean
  /** The one attribute of a goods that leaves nothing to choose: "id:name,valueId:value". */
  skuAttr?: string
  productAttr?: string
  /** The enterprise's price, which shops take for a guide. */
  skuPrice?: Price
  skuMemberPrice?: Price
  memberPrice?: Price
  /** The shop's own. */
  shopSkuPrice?: Price
  shopSkuMemberPrice?: Price
  /** The lowest among several SKUs. */
  minSkuPrice?: Price
  minShopSkuPrice?: Price
  minShopSkuMemberPrice?: Price
  /** Goes back with a bill as it came. */
  unitPrice?: number
}

export interface GoodsFilter {
  tenantId?: string
  shopId?: string
  /** Only what the shop has on its shelf. */
  onlyShelves?: boolean
  keyword?: string
  /** "offShelf", "memberGoods" or all. */
  tabKey?: string
}

export interface GoodsQuery extends GoodsFilter {
  classId?: string
  stockCount?: boolean
}

/** What is left of a SKU: -1 or nothing is unlimited, 0 is sold out. */
export interface SkuStockEntry {
  id: string
  surplus?: number | '' | null
}

/** What a page of goods tells besides its rows. */
export interface GoodsHeader {
  skuSurplus?: SkuStockEntry[]
  class?: { id: string; total: number }[]
}

export interface GoodsCounts {
  allCount: number
  /** Taken off the shop's shelf. */
  shelvesCount: number
  memberCount: number
}

/** How a shop charges for packing; without a mode it has not chosen yet. */
export interface ShopPackConfig {
  configType?: 'GOODS' | 'PER_ORDER' | ''
  /** Empty unless every order pays the same. */
  perOrderPrice?: Price
}

/* The goods under edit */

/** An attribute with the values chosen for the goods. */
export interface AttrChoice {
  id: string
  attributeName: string
  restrictiveStock: boolean
  values: (AttributeValue & { checked?: boolean })[]
}

export interface SkuValue extends AttributeValue {
  attributeId: string
  checked?: boolean
}

/** A SKU under edit. Stored ones bring fields of the service along, which go back as they came. */
export interface SkuDraft {
  id?: string
  /** One value of each attribute with a stock. */
  attr: SkuValue[]
  coverPic?: string
  /** Empty: the names of its values stand for it. */
  skuName?: string
  skuPrice?: Price
  memberPrice?: Price
  packCharge?: Price
  /** Empty is unlimited; the service writes -1. */
  skuStock?: number | string | null
  skuCode?: string
}

export interface GoodsSaveBody {
  /** Only when a stored goods is changed. */
  id?: string
  name: string
  label: GoodsLabel
  desc: string
  unit: string
  memberCardDiscount: boolean
  /** Absent where nobody knows, which leaves it as it is. */
  isShelves?: boolean
  showSignageLabel: boolean
  showNewProductLabel: boolean
  deliverySinglePoint: boolean
  /** Services only. */
  takeOutShow?: boolean
  /** The main class first. */
  clazzIds: string[]
  productClassificationId?: string
  skus: (Omit<SkuDraft, 'attr'> & { attr: Pick<SkuValue, 'id' | 'attributeId'>[] })[]
  /** Those without a stock. */
  attributes: { attributeId: string; values: string[] }[]
  imgs: string[]
}

interface AttributeRow {
  attributeId: string
  attributeName: string
  attributeValueId: string
  valueText: string
}

export interface GoodsDetail {
  id: string
  goodsName: string
  label: GoodsLabel
  desc?: string
  unit?: string
  memberCardDiscount?: boolean
  isShelves?: boolean
  takeOutShow?: boolean
  /** 1 is on. */
  showSignageLabel?: number | boolean
  showNewProductLabel?: number | boolean
  deliverySinglePoint?: number | boolean
  /** Empty when the enterprise created it. */
  createdShop?: string
  /** How many membership cards include it, and which. */
  bindCard?: number
  bindCards?: { card_name: string }[]
  clazz: GoodsClassInfo[]
  /** File ids joined by ",". */
  imgs?: string
  /** Values with a stock, one to a row; those of one attribute follow each other. */
  attributes?: AttributeRow[]
  /** All other values. */
  pattrs?: AttributeRow[]
  skus: StoredSku[]
}

export interface StoredSku extends Omit<SkuDraft, 'attr'> {
  id: string
  /** "attributeId,valueId;attributeId,valueId" */
  attrs?: string
  /** What the asking shop has left. */
  surplus?: number | null
}

/* Sale times */

/** Clock times, "HH:mm". */
export interface TimeRange {
  startTime: string
  endTime: string
}

export interface SaleLimitRequest {
  saleLimitType: 'ALL_TIME' | 'LIMIT_TIME'
  /** Midnight of the first and the last day; null without one, empty when sold at all times. */
  startTimeMillis: number | null | ''
  endTimeMillis: number | null | ''
  /** Weekdays from 1, Monday, joined by "、". */
  week: string
  goodsId: string[]
  type: 'ALL_DAY' | 'LIMIT_TIME' | ''
  limitTimeDetail: TimeRange[]
}

export interface SaleLimitDetail {
  saleLimitType: 'ALL_TIME' | 'LIMIT_TIME'
  goodsLimitSale?: Partial<Pick<SaleLimitRequest, 'startTimeMillis' | 'endTimeMillis' | 'type' | 'week'>>
  goodsLimitSaleTimeList?: TimeRange[]
}

/* What a shop sells */

/** A goods of the enterprise, once for each of its classes. */
export interface AssignableGoods {
  id: string
  classId: string
  goodsName: string
  coverPic?: string
  skuCount: number
  skuPrice?: Price
  minSkuPrice?: Price
}

/* The cart of the counter */

/** An attribute of a SKU in the cart and the value chosen for it; nulls until one is. */
export interface SkuAttrChoice {
  attributeId: string
  attributeName: string
  valueId: string | null
  valueText: string | null
  /** Whether its values have a stock of their own. */
  stock: boolean
}

/** The prices of a SKU, as its goods' row and an open order carry them. */
export type SkuPrices = Pick<GoodsInfo, 'shopSkuMemberPrice' | 'shopSkuPrice' | 'skuMemberPrice' | 'skuPrice'>

/** One SKU with one set of attribute values. */
export interface CartSkuLine extends SkuPrices {
  skuId: string
  amount: number
  /** What one piece is charged: `mPrice` where member prices apply, else `oPrice`. */
  price: number
  oPrice: number
  /** Booked goods may have none. */
  mPrice?: number
  /** `amount` times `price`. */
  money: number
  /** `amount` times `oPrice`, once the checkout has priced it. */
  oMoney?: number
  /** The SKU's own picture; without one the goods' stands for it. */
  coverPic?: string
  /** Those with a stock first. Lines of an open order have `attributes` instead. */
  attrs?: SkuAttrChoice[]
  attributes?: { attributeId?: string; valueId?: string; valueText: string }[]
  /** Only in lines of an open order. */
  orderSkuId?: string
  packCharge?: number
  saleMoney?: number
  surplus?: number | null
}

/** A goods in the cart; `id` is the goods' and names the line. Lines of an open order lack most of the rest. */
export interface CartLine extends Partial<GoodsInfo> {
  id: string
  goodsId?: string
  goodsName: string
  /** Sums over `list`, which is never empty. */
  amount: number
  money: number
  list: CartSkuLine[]
  oMoney?: number
  isDiscount?: boolean
  packCharge?: number
}

/** What the choice of a specification needs. */
export interface GoodsSkuInfo {
  skus: {
    skuId: string
    /** Ids of its values, joined by ",". */
    attr: string
    coverPic?: string
    shopMemberPrice?: Price
    shopPrice?: Price
    comboMemberPrice?: Price
    comboSkuPrice?: Price
    memberPrice?: Price
    skuPrice?: Price
  }[]
  /** With a stock, and without. */
  skuAttrs: SkuAttribute[]
  productAttrs: SkuAttribute[]
}

export interface SkuAttribute {
  attributeId: string
  attributeName: string
  values: { id: string; text: string }[]
}
