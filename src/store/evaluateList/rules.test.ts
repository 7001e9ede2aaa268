/*
 * Checks that tags follow the order of their table, not of the counts that came, and that joined
 * media split into lists.
 */
import { expect, it } from 'vitest'
import { mediaOf, tagsOf } from './rules'

it('tags keep their order, and one of which nothing came is not there', () => {
  // `backCount` keeps its tag at 0 because its key is there; `pictureCount` has no key, so no tag.
  const tags = tagsOf({ bTotalCount: 1, totalCount: 9, agCount: 4.5, gTotalCount: 6, backCount: 0, autoShow: true })
  expect(tags.map(({ text, count }) => `${text} ${count ?? ''}`)).toEqual([
    '全部评价 9',
    '最新 ',
    '好评 6',
    '回头客评价 0',
    '差评 1',
  ])
})

it('a review without media has none', () =>
  expect(mediaOf({ detailVideo: '', detailImages: 'a,b' })).toEqual({ videos: [], images: ['a', 'b'] }))
