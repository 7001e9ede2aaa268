/** What the reviews of a shop come to. A count that does not come is not shown. */
export interface EvaluateInfo {
  totalCount?: number
  /** The average score, up to 5. */
  agCount?: number
  gTotalCount?: number
  pictureCount?: number
  backCount?: number
  bTotalCount?: number
  /** Reviews with five stars are shown without being asked. */
  autoShow?: boolean
}

export interface OrderEvaluate {
  id: string
  avatar?: string
  nickName: string
  /** 1 for somebody who has come back. */
  regularCustomer?: number
  /** Up to 5, in halves. */
  score: number
  description?: string
  /** File ids or addresses, joined by commas. */
  detailVideo?: string
  detailImages?: string
  createdDate: number
  merchantReply?: string
  merchantSetVisible: boolean
  /** It stands above all others. */
  commentTop: boolean
}

/** What the reviews are narrowed to; an empty text is no matter. */
export interface EvaluateFilter {
  /** "0" is bad, "1" middling, "2" good. */
  score: '' | '0' | '1' | '2'
  /** "2" answered, "1" not. */
  reply: '' | '1' | '2'
  /** "1" hidden, "2" shown. */
  state: '' | '1' | '2'
  /** "0" the last 30 days, "1" the last three months, "2" from `cStartDate` to `eEndDate`. */
  date: '0' | '1' | '2'
  /** The first moments of two days; the last one counts whole. */
  cStartDate: number | ''
  eEndDate: number | ''
}

export type EvaluateTag = 'newest' | 'goodReputation' | 'pictures' | 'backMember' | 'badReputation'

export type EvaluateQuery = { shopId: string } & EvaluateFilter & Partial<Record<EvaluateTag, '1'>>
