/*
 * Serves an enterprise's details, its shops and its recommended activities. Apart from the open
 * lookup of an enterprise by id, the requests take the enterprise from the session, and changes go
 * straight into the stored records. Opening a shop and editing one share a request, told apart by
 * the id.
 */
import { get, getPage, open, post } from '../api'
import { ofTenant, own } from '../core/data'
import { filled, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { draw } from '../files'
import { balanceOf } from '../marketing/commission'
import { activities } from './organisation'
import { checkReach, openShop, place, shopOf, shops, tenants, type Session } from './people'

const address = { address: text, addressDetail: text, houseNumber: text, longitude: text, latitude: text }

open.get('/sysapi/queryTenantInfo', { fields: { tenantId: filled } }, ({ tenantId }) => ({
  ...(tenants.find(({ id }) => id === tenantId) ?? refuse('企业不存在')),
  rewardBalance: balanceOf(tenantId),
}))
post(
  '/api/editTenant',
  { right: '4002', fields: { logo: text, coverImg: text, introduce: text, contact: filled, ...address } },
  (changes, { tenant }) => {
    // In braces, so that the changed record is not sent back as the answer.
    Object.assign(tenant, changes)
  },
)

/**
 * Shops with the status 'del' are included, so whoever shows the list has to look at the status.
 */
const ownShops = (_: unknown, { tenant }: Session) => shops.filter(ofTenant(tenant.id))

get('/api/queryShopList', {}, ownShops)
get('/api/queryShopListData', {}, ownShops)
get('/api/queryMyShopInfo', {}, (_, { shop }) => shop)

const shopFields = {
  id: text,
  shopName: filled,
  shopLogo: text,
  shopDirector: filled,
  contact: filled,
  status: oneOf('normal', 'del'),
  ...address,
}
post('/api/addShopInfo', { right: '4002', fields: shopFields }, ({ id, ...form }, session) => {
  // With an id this is an edit: the reach is checked before anything is written, and the id is
  // kept out of `form` so that it is not written over.
  if (id) {
    checkReach(session, id)
    return Object.assign(own(shops, id, session), form)
  }
  const { shop, post } = openShop({ tenantId: session.tenant.id, ...form })
  place(session.account, post) // whoever opens a shop can work in it at once
  return shop
})

post('/api/generateWxMiniCode', {}, (_, session) => {
  const shop = shopOf(session)
  // Drawn at the first request and kept on the shop; later requests return the same codes.
  shop.memberCode ??= draw(`member ${shop.id}`, 'code')
  shop.couponCode ??= draw(`coupon ${shop.id}`, 'code')
  return shop
})

getPage('/api/merchantRecommendList', {}, (_, { tenant }) => activities.filter(ofTenant(tenant.id)))
