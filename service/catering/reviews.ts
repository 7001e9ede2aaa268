/*
 * Holds the reviews and answers two questions about one shop: its totals, and its list after
 * filters. `summary` and `found` share the tests in `TAGS`, so a tag means the same in a count and
 * in the list. `found` sorts the copy that its filters make, so the table keeps its order; the
 * second sort is stable and leaves the newest first among the pinned and among the others.
 */
import { DAY } from '@/core/date'
import type { EvaluateFilter, EvaluateTag, OrderEvaluate } from '@/store/evaluateList/types'
import { plus } from '@/core/money'
import { newestFirst, table } from '../core/data'

/** Customers write reviews in an app of their own: here they are only looked after. */
interface Review extends OrderEvaluate {
  tenantId: string
  shopId: string
}

export const reviews = table<Review>('reviews')

/** The shops whose reviews with five stars are shown by themselves. */
export const showingShops = table<string>('shopsThatShowReviews')

/**
 * Scores may have halves: 4.5 is good, while 3.5 is neither good nor bad.
 */
const isGood = ({ score }: Review) => score >= 4
const isBad = ({ score }: Review) => score <= 2

const TAGS: Record<EvaluateTag, (review: Review) => boolean> = {
  // Lets every review pass, because this tag only changes the order in `found`.
  newest: () => true,
  goodReputation: isGood,
  badReputation: isBad,
  pictures: ({ detailImages, detailVideo }) => !!detailImages || !!detailVideo,
  backMember: ({ regularCustomer }) => regularCustomer === 1,
}

/** Nothing of a shop about which nothing is stored. */
export function summary(shopId: string) {
  const own = reviews.filter(review => review.shopId === shopId)
  const autoShow = showingShops.includes(shopId)
  // A shop that has switched the display on but has no reviews still gets an answer, with zeros.
  if (!own.length && !autoShow) return
  const count = (tag: EvaluateTag) => own.filter(TAGS[tag]).length
  return {
    totalCount: own.length,
    agCount: own.length ? plus(...own.map(({ score }) => score)) / own.length : 0,
    gTotalCount: count('goodReputation'),
    pictureCount: count('pictures'),
    backCount: count('backMember'),
    bTotalCount: count('badReputation'),
    autoShow,
  }
}

function isInTime({ createdDate }: Review, { date, cStartDate, eEndDate }: EvaluateFilter) {
  if (date !== '2') return createdDate >= Date.now() - (date === '1' ? 90 : 30) * DAY
  // An end of 0 leaves the range open. Otherwise a day is added: with midnight of 10 May as the
  // end, a review from 23:59 that day still counts.
  return createdDate >= Number(cStartDate) && (!eEndDate || createdDate < eEndDate + DAY)
}

/**
 * The three ranges leave no gap and do not overlap. The filter carries its key as text, so '0' is
 * truthy and does select the bad ones.
 */
const SCORES = { 0: isBad, 1: ({ score }: Review) => score > 2 && score < 4, 2: isGood }

/** The pinned ones first, unless the newest are wanted. */
export const found = (shopId: string, filter: EvaluateFilter, tags: EvaluateTag[]) =>
  reviews
    .filter(review => review.shopId === shopId && isInTime(review, filter))
    .filter(review => !filter.score || SCORES[filter.score](review))
    .filter(({ merchantReply }) => !filter.reply || !!merchantReply === (filter.reply === '2'))
    .filter(({ merchantSetVisible }) => !filter.state || merchantSetVisible === (filter.state === '2'))
    .filter(review => tags.every(tag => TAGS[tag](review)))
    .sort(newestFirst)
    .sort((one, other) => (tags.includes('newest') ? 0 : Number(other.commentTop) - Number(one.commentTop)))
