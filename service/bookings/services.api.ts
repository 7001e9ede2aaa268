/*
 * Serves the booking settings of a shop: the industry it takes, the goods that can be booked and
 * the terms for each. A shop industry comes first, because a new service gets its tenant and shop
 * from that row. Goods, classes and services meet through goodsOf, which leads from a service's
 * SKU to its goods. The lists of free goods and of existing services both start from servicesOf,
 * so a goods leaves the first once it has a service of the same configType and industry.
 */
import type {
  BookServiceChange,
  BookServiceConfig,
  BookServiceConfigDetail,
  BookServiceRow,
  ConfigType,
} from '@/store/bookIndustry/types'
import type { Session } from '../account/people'
import { get, getPage, open, post } from '../api'
import { add, among, own, remove } from '../core/data'
import { filled, flag, number, oneOf, price, records, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { goods } from '../goods/goods'
import { listed } from '../goods/goodsLists'
import { bookServices, goodsOf, industries, shopIndustries, type BookService } from './services'

/* Industries */

open.get('/sysapi/queryBookIndustryList', {}, () => industries)

/**
 * A session without a shop matches no row, so it gets an empty list here.
 */
const taken = ({ shop }: Session) => shopIndustries.filter(({ shopId }) => shopId === shop?.id)
get('/api/queryShopBookIndustryList', {}, (_, session) => taken(session))

post(
  '/api/addShopBookIndustry',
  { right: '4021', fields: { bookIndustrys: records<{ id: string }>() } },
  ({ bookIndustrys: [{ id } = { id: '' }] }, session) => {
    // The catalogue id is taken off and kept as industryId, so it isn't mistaken for the id of the
    // new row. Choosing '2' copies that title and coverImg and stores industryId '2'.
    const { id: industryId, ...industry } = industries.find(one => one.id === id) ?? refuse('预约行业不存在')
    const shopId = session.shop?.id ?? refuse('请切换到门店岗位')
    // A shop has one industry at most, whichever it asks for next.
    if (taken(session).length) refuse('门店已添加预约行业')
    add(shopIndustries, { ...industry, industryId, shopId, tenantId: session.tenant.id })
  },
)

/* What can be booked */

const configType = oneOf<ConfigType>('TO_DOOR', 'TO_SHOP')
const kind = { configType, shopBookIndustryId: text }

/** Without an industry those of all. */
const servicesOf = ({ shop, tenant }: Session, wanted: { configType: string; shopBookIndustryId: string }) =>
  bookServices.filter(
    row =>
      row.tenantId === tenant.id &&
      (!shop || row.shopId === shop.id) &&
      row.configType === wanted.configType &&
      among([wanted.shopBookIndustryId].filter(Boolean), row.shopBookIndustryId),
  )

// Classes without goods are left out, and the rows go too, since the picker asks for goods by
// class in a second call.
get('/api/goodsv2/queryGoodsClassListOfBookForTenant', {}, (_, session) =>
  listed(session, {})
    .filter(({ total }) => total)
    .map(({ rows, ...row }) => row),
)

/** Every goods once, whatever classes it is listed under. */
function goodsIn(classIds: string[], session: Session) {
  const rows = listed(session, {}).flatMap(({ id, rows }) => (among(classIds, id) ? rows : []))
  // A Map keyed by id keeps one row for a goods found in several classes, at the place where it
  // first appeared.
  return [...new Map(rows.map(row => [row.id, row])).values()]
}

getPage(
  '/api/goodsv2/queryGoodsListOfBookForTenant',
  { fields: { ...kind, classIds: texts } },
  ({ classIds, ...wanted }, session) => {
    // A service whose goods was deleted adds undefined to the set, which matches no id and so
    // hides nothing.
    const has = new Set(servicesOf(session, wanted).map(service => goodsOf(service)?.id))
    return goodsIn(classIds, session).filter(({ id }) => !has.has(id))
  },
)

getPage('/api/queryBookServiceByPage', { fields: kind }, (wanted, session): BookServiceRow[] =>
  servicesOf(session, wanted).flatMap(({ skuId, ...service }) => {
    // Services of deleted goods drop out of the list here, though their rows stay in the table.
    const one = goodsOf({ skuId })
    return one ? { ...service, goodsName: one.goodsName, coverPic: one.imgs[0] } : []
  }),
)

const serviceId = { bookServiceConfigId: filled }

get(
  '/api/queryBookServiceDetailById',
  { fields: serviceId },
  ({ bookServiceConfigId }, session): BookServiceConfigDetail => {
    // shopClerkList is split off because the answer carries the clerks beside the config, as
    // objects with an id.
    const { shopClerkList, ...service } = own(bookServices, bookServiceConfigId, session)
    const goodsId = goodsOf(service)?.id ?? ''
    return {
      bookServiceConfig: { ...service, goodsId },
      shopClerkList: shopClerkList.map(id => ({ id })),
      goodsInfo: goodsIn([], session).find(({ id }) => id === goodsId),
    }
  },
)

/**
 * Shared by creating and updating, so a new setting is added here once. The update takes goodsIds
 * as well but drops it.
 */
const settings = {
  shopBookIndustryId: filled,
  configType,
  openState: oneOf('OPEN', 'CLOSE'),
  goodsIds: texts,
  peopleNum: number,
  depositMoney: price,
  toDoorFee: price,
  farthestToDoorDis: text,
  businessStartTime: filled,
  businessEndTime: filled,
  serviceInterval: number,
  checkClerk: flag,
  memCanCancel: flag,
  bookCancelLimitTimeType: oneOf('NO-LIMIT', 'BEFORE_MINUTE'),
  bookCancelLimitTime: price,
  advanceBookTime: price,
  bookRule: text,
  shopClerkList: texts,
  periodBookNum: price,
}

post<BookServiceConfig>(
  '/api/createBookService',
  { right: '4021', fields: settings },
  ({ goodsIds, ...rest }, session) => {
    const { tenantId, shopId } = own(shopIndustries, rest.shopBookIndustryId, session)
    // Every goods is looked up before the first service is added, so a bad id among several leaves
    // nothing half made.
    const chosen = goodsIds.map(id => own(goods, id, session))
    // These are the goods objects themselves and includes compares by identity, so both sides must
    // come from the goods table. servicesOf narrows by configType: a goods set for TO_SHOP can
    // still be added for TO_DOOR.
    const has = servicesOf(session, rest).map(service => goodsOf(service))
    const again = chosen.find(one => has.includes(one))
    if (again) refuse(`${again.goodsName}已设置过预约`)
    // Three chosen goods make three services with the same terms, each tied to the first SKU of
    // its goods.
    for (const { skus } of chosen) add<BookService>(bookServices, { ...rest, tenantId, shopId, skuId: skus[0].id })
  },
)
post<BookServiceChange>(
  '/api/updateBookService',
  { right: '4021', fields: { ...settings, id: filled, configId: filled, goodsId: filled } },
  ({ configId, goodsId, goodsIds, id, ...changes }, session) => {
    // Changes are written into the stored row. The ids are taken out first, so the row keeps its
    // own id and its skuId.
    Object.assign(own(bookServices, configId, session), changes)
  },
)
post('/api/deleteBookService', { right: '4021', fields: serviceId }, ({ bookServiceConfigId }, session) => {
  const gone = own(bookServices, bookServiceConfigId, session)
  remove(bookServices, row => row === gone)
})
