/*
 * Registers the requests with which a restaurant reads the reviews of one shop and looks after
 * them. Both reads pass the shop through `ownShop` and leave counting, filtering and sorting to
 * `summary` and `found`. The changes look up a single review for the session and alter that record
 * in place, while the automatic display is kept per shop in `showingShops`.
 */
import type { EvaluateFilter, EvaluateTag } from '@/store/evaluateList/types'
import { checkReach, ownInReach, shops, type Session } from '../account/people'
import { get, getPage, post } from '../api'
import { own, remove } from '../core/data'
import { figure, filled, flag, oneOf, text, type Field } from '../core/fields'
import { found, reviews, showingShops, summary } from './reviews'

/** An enterprise without shops asks without one. */
function ownShop(id: string, session: Session) {
  // `own` refuses an id that the enterprise does not have before the session's reach is checked.
  // An empty id is handed back unchecked.
  if (id) checkReach(session, own(shops, id, session).id)
  return id
}
const ownReview = (id: string, session: Session) => ownInReach(reviews, id, session)

get('/api/takeOutMeal/evaluateInfoByShopId', { fields: { shopId: text } }, ({ shopId }, session) =>
  summary(ownShop(shopId, session)),
)

const TAGS: EvaluateTag[] = ['newest', 'goodReputation', 'pictures', 'backMember', 'badReputation']
/**
 * An empty or absent value becomes '', which `found` takes as no restriction; `oneOf` alone would
 * refuse it. For the score, '1' passes, '' stays '' and '3' is refused.
 */
const choice =
  <Value extends string>(...values: Value[]): Field<Value | ''> =>
  (value, name) =>
    value ? oneOf(...values)(value, name) : ''

getPage<{ shopId: string } & EvaluateFilter & Record<EvaluateTag, boolean>>(
  '/api/takeOutMeal/evaluateList',
  {
    fields: {
      shopId: text,
      score: choice('0', '1', '2'),
      reply: choice('1', '2'),
      state: choice('1', '2'),
      date: oneOf('0', '1', '2'),
      cStartDate: figure,
      eEndDate: figure,
      newest: flag,
      goodReputation: flag,
      pictures: flag,
      backMember: flag,
      badReputation: flag,
    },
  },
  ({ shopId, ...query }, session) =>
    found(
      ownShop(shopId, session),
      query,
      TAGS.filter(tag => query[tag]),
    ),
)

post('/api/addStarsGoodReputation', { fields: { shopId: filled, autoShow: flag } }, ({ shopId, autoShow }, session) => {
  const id = ownShop(shopId, session)
  // Removing first keeps a shop in the list at most once, however often the same choice is saved.
  remove(showingShops, one => one === id)
  if (autoShow) showingShops.push(id)
})

/** An empty answer takes the earlier one back. */
post(
  '/api/takeOutMeal/merchantReply',
  { fields: { orderEvaluateId: filled, replyText: text } },
  ({ orderEvaluateId, replyText }, session) =>
    void (ownReview(orderEvaluateId, session).merchantReply = replyText.trim()),
)

post(
  '/api/takeOutMeal/merchantSetCommentVisible',
  { fields: { id: filled, visible: flag } },
  ({ id, visible }, session) => void (ownReview(id, session).merchantSetVisible = visible),
)

post('/api/takeOutMeal/commentTop', { fields: { orderEvaluateId: filled } }, ({ orderEvaluateId }, session) => {
  const review = ownReview(orderEvaluateId, session)
  // The request does not name the wanted state, so sending it twice leaves the review as it was.
  review.commentTop = !review.commentTop
})
