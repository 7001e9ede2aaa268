import type { EvaluateInfo, EvaluateTag, OrderEvaluate } from './types'

interface Tag {
  key: EvaluateTag | ''
  text: string
  count?: number
}

/** By their place. What comes as the average score stands for the newest, which are not counted. */
const TAGS: [of: keyof EvaluateInfo, key: Tag['key'], text: string][] = [
  ['totalCount', '', '全部评价'],
  ['agCount', 'newest', '最新'],
  ['gTotalCount', 'goodReputation', '好评'],
  ['pictureCount', 'pictures', '有图/视频'],
  ['backCount', 'backMember', '回头客评价'],
  ['bTotalCount', 'badReputation', '差评'],
]

/** Those of which something came. */
export const tagsOf = (info: EvaluateInfo = {}): Tag[] =>
  TAGS.filter(([of]) => of in info).map(([of, key, text]) => ({
    key,
    text,
    count: key === 'newest' ? undefined : (info[of] as number),
  }))

const sources = (text = '') => text.split(',').filter(Boolean)

export const mediaOf = ({ detailVideo, detailImages }: Pick<OrderEvaluate, 'detailVideo' | 'detailImages'>) => ({
  videos: sources(detailVideo),
  images: sources(detailImages),
})
