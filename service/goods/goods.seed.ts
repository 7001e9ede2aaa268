/*
 * Fills the tables with a sample catalogue for each tenant, chosen by the trade in its name.
 * `GROUPS` describes the classes and their goods, and `fill` turns them into rows: classes first,
 * then attributes, goods and each shop's offers, because each step needs ids from the one before.
 * Numbers that vary, such as sales, bar codes and shop prices, are worked out from positions in
 * the lists, so moving an entry changes them.
 */
import { combinations } from '@/store/goods/sku'
import type { GoodsLabel } from '@/store/goods/types'
import { shops, tenants } from '../account/people'
import { add, newId, ofTenant, seed } from '../core/data'
import { draw } from '../files'
import { goods, offers, type Goods } from './goods'
import { attributes, goodsClasses, sellClass } from './goodsClasses'

/** Name, price, and what is particular about it. */
type Entry = [
  name: string,
  price: number,
  rest?: {
    /**
     * The member price of the first SKU; it rises with the price for the others.
     */
    member?: number
    /** Attributes whose values make SKUs of their own, each dearer than the one before. */
    by?: string[]
    /** What the first shop has left; without it there is no limit. */
    left?: number
    /**
     * Off the shelf in every shop; the offer is still made.
     */
    off?: true
    /** Made by the first shop, not by the enterprise. */
    own?: true
    /** Besides its main class. */
    also?: string
  },
]

interface Group {
  trade: string
  name: string
  label?: GoodsLabel
  /** Values with a stock of their own, and without. */
  sizes?: Record<string, string[]>
  /**
   * Only the first entry of a group carries these.
   */
  wishes?: Record<string, string[]>
  entries: Entry[]
}

const skewers = [
  '羊肉',
  '牛肉',
  '鸡翅',
  '鸡胗',
  '五花肉',
  '牛板筋',
  '鱿鱼',
  '大虾',
  '韭菜',
  '香菇',
  '土豆',
  '茄子',
  '豆皮',
  '馒头片',
  '年糕',
  '玉米',
]
/**
 * Each taste costs 0.5 more than the one before. With 16 skewers this makes 64 goods: 蜜汁牛肉, second
 * skewer and fourth taste, costs 3 + 1 + 1.5 = 5.5.
 */
const tastes = ['原味', '孜然', '麻辣', '蜜汁']

/**
 * Goods with an `also` go into this class whatever the text says, but only this exact name gives
 * them the signage label.
 */
const PICKS = '招牌推荐'
const GROUPS: Group[] = [
  {
    trade: '餐饮',
    name: '面食',
    sizes: { 份量: ['标准份', '大份'] },
    wishes: { 辣度: ['不辣', '微辣', '特辣'], 忌口: ['不要香菜', '不要葱', '不要蒜'] },
    entries: [
      ['招牌牛肉面', 28, { by: ['份量'], member: 25.8, also: PICKS }],
      ['红油抄手', 16, { left: 12 }],
      ['葱油拌面', 12.5],
      ['番茄鸡蛋面', 18, { member: 16 }],
      ['旗舰店三周年限定川味红烧牛肉与番茄牛腩双拼面', 58, { by: ['份量'], left: 30, also: PICKS }],
      ['鲜虾云吞面', 26, { left: 0 }],
      ['老北京炸酱面', 22, { off: true }],
    ],
  },
  {
    trade: '餐饮',
    name: '咖啡与茶',
    sizes: { 杯型: ['中杯', '大杯', '超大杯'], 温度: ['冰', '热'] },
    wishes: { 糖度: ['标准糖', '少糖', '无糖'] },
    entries: [
      ['美式咖啡', 18, { by: ['杯型', '温度'], also: PICKS }],
      ['拿铁', 24, { by: ['杯型', '温度'], member: 21.6 }],
      ['手冲咖啡 · 埃塞俄比亚', 36, { left: 0 }],
      ['冰柠檬茶', 12.5, { left: 99 }],
      ['杨枝甘露', 22, { by: ['杯型'], left: 40 }],
      ['茉莉奶绿', 16, { by: ['杯型'] }],
      ['热可可', 20, { off: true }],
    ],
  },
  {
    trade: '餐饮',
    name: '烧烤小串',
    wishes: { 辣度: ['不辣', '微辣', '特辣'] },
    entries: skewers.flatMap((skewer, at) =>
      tastes.map((taste, step): Entry => [
        taste + skewer,
        3 + (at % 5) + step * 0.5,
        at % 3 ? {} : { left: 50 + at * 5 },
      ]),
    ),
  },
  {
    trade: '餐饮',
    name: '甜品',
    entries: [
      ['提拉米苏', 28, { left: 5, member: 25 }],
      ['抹茶千层', 32, { left: 3 }],
      ['双皮奶', 14],
      ['主厨当日手作甜品（请提前一天预订）', 48, { own: true }],
    ],
  },
  {
    trade: '餐饮',
    name: '套餐',
    entries: [
      ['双人下午茶套餐', 128, { member: 108, also: PICKS }],
      ['工作日午市套餐', 36, { member: 32 }],
      ['家庭欢聚六人餐', 488, { left: 8 }],
    ],
  },
  { trade: '餐饮', name: '节日限定', entries: [] },
  {
    trade: '美发',
    name: '美发',
    label: 'service',
    entries: [
      ['洗剪吹', 68, { member: 58 }],
      ['总监精剪', 198, { member: 168 }],
      ['植物染发', 398],
      ['水光烫', 598, { member: 498 }],
      ['头皮深层清洁护理', 168],
      ['新娘造型（含试妆与全天跟妆）', 1288],
    ],
  },
  {
    trade: '美发',
    name: '洗护用品',
    sizes: { 容量: ['250毫升', '500毫升'] },
    entries: [
      ['氨基酸洗发水', 89, { by: ['容量'], left: 24 }],
      ['修护发膜', 128, { left: 16, member: 108 }],
      ['护发精油', 158, { left: 2 }],
    ],
  },
  {
    trade: '养生',
    name: '养生',
    label: 'service',
    entries: [
      ['肩颈舒缓 60 分钟', 198, { member: 168 }],
      ['足底按摩 45 分钟', 128],
      ['艾灸调理', 168],
      ['中式经络推拿 90 分钟', 298, { member: 258 }],
    ],
  },
  {
    trade: '健身',
    name: '课程',
    label: 'service',
    entries: [
      ['私教课 60 分钟', 320, { member: 280 }],
      ['团操课', 49],
      ['体态评估', 99],
      ['游泳一对一教学', 260],
    ],
  },
  {
    trade: '健身',
    name: '运动补给',
    sizes: { 口味: ['原味', '香草', '巧克力'] },
    entries: [
      ['乳清蛋白粉', 268, { by: ['口味'], left: 10 }],
      ['能量棒', 12, { left: 60 }],
      ['矿泉水', 3],
    ],
  },
]

/**
 * What a group without `sizes` gets: goods have one standard specification, services no attribute
 * at all.
 */
const PLAIN: Record<GoodsLabel, Record<string, string[]>> = { goods: { 规格: ['标准'] }, service: {} }

seed(goods, () => {
  for (const { id, tenantName } of tenants) {
    // A tenant whose name holds no known trade gets every group.
    const own = GROUPS.filter(({ trade }) => tenantName.includes(trade))
    fill(id, own.length ? own : GROUPS)
  }
})

/** As printed on a package, with its check digit. */
function barCode(...places: number[]) {
  // Three places of two digits make 12 digits with the prefix, so a position must stay below 100
  // to keep the length.
  const digits = `690123${places.map(place => String(place).padStart(2, '0')).join('')}`
  const sum = [...digits].reduce((sum, digit, at) => sum + Number(digit) * (at % 2 ? 3 : 1), 0)
  // The outer remainder turns a 10 into 0. For places 0, 0, 0 the digits 690123000000 weigh 6 + 27
  // + 0 + 3 + 2 + 9 = 47, so the check digit is 3.
  return `${digits}${(10 - (sum % 10)) % 10}`
}

function fill(tenantId: string, groups: Group[]) {
  // The order of the shops matters: the first owns the `own` entries, and stock, sales and prices
  // below depend on the place.
  const own = shops.filter(ofTenant(tenantId))
  const addClass = (classificationName: string, base: boolean, label: GoodsLabel, sortNum: number) => {
    // Attributes are tied to this id, so only a base class can have them.
    const productClassificationId = base ? newId() : undefined
    const logo = draw(classificationName)
    const row = { tenantId, classificationName, base, label, sortNum, productClassificationId, logo, goodsIds: [] }
    const added = add(goodsClasses, row)
    for (const shop of own) sellClass(shop.id, added.id)
    return added
  }
  // Sorts first, as the groups start at 2. Every tenant has this class, even if no entry of its
  // groups goes into it.
  const picks = addClass(PICKS, false, 'goods', 1)
  groups.forEach(({ name, label = 'goods', sizes = PLAIN[label], wishes = {}, entries }, at) => {
    const main = addClass(name, true, label, at + 2)
    const addAttributes = (named: Record<string, string[]>, restrictiveStock: boolean) =>
      Object.entries(named).map(([attributeName, texts]) => {
        // Fresh ids for each group: 辣度 of the noodles and 辣度 of the skewers are separate
        // attributes.
        const values = texts.map(attributeValue => ({ id: newId(), attributeValue }))
        const classId = main.productClassificationId
        return add(attributes, { tenantId, classId, attributeName, restrictiveStock, values })
      })
    const sized = addAttributes(sizes, true)
    const wished = addAttributes(wishes, false)

    entries.forEach(([goodsName, price, { member, by = [], left, off, own: byShop, also } = {}], turn) => {
      // Keeps the order of `sizes`, not that of `by`.
      const spanning = sized.filter(({ attributeName }) => by.includes(attributeName))
      const pairs = spanning.map(({ id: attributeId, values }) => values.map(({ id }) => ({ attributeId, id })))
      const isService = label === 'service'
      const cover = draw(goodsName.slice(0, 4))
      // What is sold in one way only has a specification too.
      const [first] = sized
      // Without `by` a goods takes the first value of the first size, so 红油抄手 is a 标准份. A service
      // has no sizes and gets a pair that matches no attribute.
      const only = first ? { attributeId: first.id, id: first.values[0].id } : { attributeId: 'default', id: 'default' }
      // Each further SKU costs 3 more, for members as well: 招牌牛肉面 is 28 and 31, or 25.8 and 28.8.
      // Without `member` the member price stays undefined. An `own` entry needs a tenant with at
      // least one shop.
      const one = add<Goods>(goods, {
        tenantId,
        createdShop: byShop ? own[0].id : '',
        goodsName,
        label,
        desc: '',
        unit: isService ? '次' : '',
        memberCardDiscount: turn % 3 !== 2,
        takeOutShow: false,
        showSignageLabel: also === PICKS,
        showNewProductLabel: false,
        deliverySinglePoint: false,
        imgs: [cover],
        attributes: turn
          ? []
          : wished.map(({ id: attributeId, values }) => ({ attributeId, values: values.map(({ id }) => id) })),
        skus: (pairs.length ? combinations(pairs) : [[only]]).map((attr, step) => ({
          id: newId(),
          attr,
          skuName: isService ? goodsName : '',
          coverPic: cover,
          skuPrice: price + step * 3,
          memberPrice: member && member + step * 3,
          packCharge: isService ? undefined : 1,
          skuCode: isService ? '' : barCode(at, turn, step),
        })),
      })
      main.goodsIds.push(one.id)
      if (also) picks.goodsIds.push(one.id)
      // A `left` of 30 gives the first shop 30 and 29, the second 40 and 39; 0 stays sold out
      // everywhere, and undefined stays unlimited. Any other `left` must be at least the number of
      // SKUs less one, since a surplus of -1 reads as unlimited. Where the second shop has its own
      // price, no member price goes with it, so members pay the shop's price there. Sales halve
      // from shop to shop: 111, then 55.
      own.forEach((shop, place) =>
        offers.push({
          shopId: shop.id,
          goodsId: one.id,
          classIds: also ? [main.id, picks.id] : [main.id],
          isShelves: !off,
          monthSales: (((turn + 3) * 37 + at * 11) % 260) >> place,
          skus: Object.fromEntries(
            one.skus.map(({ id, skuPrice }, step) => [
              id,
              {
                // The second shop is dearer, and its stock is counted apart.
                skuPrice: place === 1 && turn % 4 === 0 ? skuPrice + 2 : undefined,
                surplus: left && left + place * 10 - step,
              },
            ]),
          ),
        }),
      )
    })
  })
}
