import { get, post } from '../api'
import { filled, number, oneOf, optional } from '../core/fields'
import { campaigns, ownCampaign, posterOf, shelve } from './campaigns'

/* What campaigns of both kinds have in common. */

post(
  '/api/modifyCollageGoods',
  { fields: { id: filled, type: value => oneOf('1', '2')(String(value), 'type'), value: optional(number) } },
  ({ id, type, value }, session) => {
    const campaign = ownCampaign(campaigns(), id, session)
    if (type === '1') campaign.deleted = true
    // Nothing is said of what was sold out: it leaves the shelf.
    else shelve(campaign, value === 1)
  },
)

get('/api/sendPoster', { fields: { collageGoodsId: filled } }, ({ collageGoodsId }, session) =>
  posterOf(ownCampaign(campaigns(), collageGoodsId, session), session),
)
