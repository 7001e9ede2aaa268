/*
 * Serves group-buying goods: totals by state, a paged list, details, the shops where they can be
 * used, and one route that both adds and edits. Totals and list start from goodsOfTenant, which
 * leaves out deleted goods, and take each state from a helper at the time of the request. A save
 * checks the whole form before it writes, so a refusal leaves the stored goods as they were.
 */
import type { GoodsTotals } from '@/store/collage/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, newestFirst, own } from '../core/data'
import { figure, filled, flag, number, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { isOver, ownCampaign, shelfState } from '../coupons/campaigns'
import { bags } from '../coupons/couponBags'
import { goodsDetail, goodsRow, groupGoods, groups, groupState, settleGroups, soldOf } from './groupGoods'

const ownGoods = (id: string, session: Session) => ownCampaign(groupGoods, id, session)
const goodsOfTenant = ({ tenant }: Session) =>
  groupGoods.filter(({ tenantId, deleted }) => tenantId === tenant.id && !deleted)

get('/api/collageGoodsTotalByState', {}, (_, session): GoodsTotals[] => {
  // Worked out once and then counted, so the figures of one reply agree with each other.
  const states = goodsOfTenant(session).map(shelfState)
  const count = (wanted: string) => states.filter(state => state === wanted).length
  return [
    {
      totalCount: states.length,
      rackCount: count('RACKING'),
      soldCount: count('SOLD_OUT'),
      sellOutCount: count('SELL_OUT'),
    },
  ]
})

// goodsRow runs before the filter because the state to compare is the one that it puts in the row.
// Sorting works on the filtered copy, not on the table.
getPage(
  '/api/collageGoodsList',
  { fields: { state: oneOf('All', 'RACKING', 'SOLD_OUT', 'SELL_OUT') } },
  ({ state }, session) =>
    goodsOfTenant(session)
      .sort(newestFirst)
      .map(goodsRow)
      .filter(goods => state === 'All' || goods.state === state),
)

get(
  '/api/collageGoodsDetailById',
  { fields: { id: filled, collageRecordId: text } },
  ({ id, collageRecordId }, session) => {
    // Called before the goods and the group are read, so the reply shows them as this call leaves
    // them.
    settleGroups()
    // A group outlives its goods.
    if (!collageRecordId) return goodsDetail(ownGoods(id, session))
    // The goods is fetched with own here, not with ownGoods as above, and recordState is sent only
    // when a group is named.
    return {
      ...goodsDetail(own(groupGoods, id, session)),
      recordState: groupState(own(groups, collageRecordId, session)),
    }
  },
)

get('/api/collage/shopListByGoodsId', { fields: { goodsId: filled } }, ({ goodsId }, session) =>
  ownGoods(goodsId, session).shopList.map(shopId => ({ shopId })),
)

post(
  '/api/collage/addGoods',
  {
    right: '3090',
    fields: {
      id: text,
      title: filled,
      description: text,
      stock: number,
      oriPrice: number,
      collagePrice: number,
      limitOrderNum: number,
      activityStartTime: number,
      activityEndTime: number,
      collageMemberNum: number,
      autoCollage: flag,
      couponBagId: filled,
      shareTitle: text,
      shareImg: text,
      poster: text,
      validityEndTime: optional(figure),
      maxCollageNum: number,
      noCollageTimeNum: number,
      detailImages: text,
      swiperImages: filled,
      shopList: texts,
    },
  },
  ({ id, ...form }, session) => {
    // Called for its check alone; the bag itself is not used.
    own(bags, form.couponBagId, session)
    if (form.oriPrice <= 0 || form.collagePrice <= 0) refuse('商品价格必须大于0')
    // An end equal to the start passes.
    if (form.activityEndTime < form.activityStartTime) refuse('拼团活动结束时间不能小于拼团活动开始时间')
    if (!form.shopList.length) refuse('请选择可用门店')
    // An end of 0 becomes undefined. The key is still there, so on an edit Object.assign also
    // clears an end that was stored earlier.
    const terms = { ...form, validityEndTime: form.validityEndTime || undefined }
    const now = Date.now()
    if (!id) {
      const { id: tenantId } = session.tenant
      // New goods go on the shelf at once, with the same moment as publishing and creation time.
      add(groupGoods, { ...terms, tenantId, views: 0, onShelf: true, publishTime: now, createdDate: now })
      return
    }
    const goods = ownGoods(id, session)
    // The group size is fixed once soldOf finds something; until then it can change like the other
    // terms.
    if (soldOf(goods).length && goods.collageMemberNum !== form.collageMemberNum) refuse('已有人参团，不能修改成团人数')
    // An edit can take goods off the shelf but not put them back, since onShelf must already be
    // true. The merged copy is needed because the arguments are worked out before anything is
    // assigned: isOver has to judge the new terms, not the stored ones.
    Object.assign(goods, terms, { onShelf: goods.onShelf && !isOver({ ...goods, ...terms }, now) })
  },
)
