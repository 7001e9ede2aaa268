import type { PayModeLine } from '@/store/biz/types'
import type { CardInfo, CardService, MemberCard, MemberCardService } from '@/store/card/types'
import type { IntegralDeductInfo } from '@/store/integral/types'

/** A customer, as roster rows and the profile answer her; rows leave out what is marked as the profile's. */
export interface MemberInfo {
  id: string
  memberName?: string
  mobileNo: string
  /** A file id or an address. */
  avatar?: string
  /** "1990年05月01日", shown as it is. */
  birthday?: string
  sex?: Sex | ''
  /** Points; may be below 0. */
  integral: number
  /** Coupons held. */
  couponCout: number
  /** Yuan spent, and how often. */
  conMoney: number
  conTimes: number
  lastConsumeTime?: number
  /** The index letter of her name. */
  fl: string
  /** Kinds of card held, joined by commas. */
  hasCardType: string
  /** Count and time cards that can be written off now, and stored-value cards that can pay. */
  canuseWFCard: number
  canuseStoreCard: number
  /** The number of her physical card. */
  cardNo?: string
  /** She pays member prices. */
  enjoyMemberPrice?: boolean
  /** Levels are on, and hers gives this discount in 折: 9.5 is 95 %. */
  lvOpen?: boolean
  shoppingDiscount?: number

  /** In the profile only: groups, cards, and the face picture with its address. */
  labels?: LabelGroup[]
  cards?: MemberCard[]
  face?: string
  faceUrl?: string
  /** In the profile with statistics: the analysis is on, its window in days, and its ready-made chart. */
  rfmOpen?: boolean
  rangeDays?: number
  rfmECharts?: object

  /** A row of the points alliance: resolve it by `queryCcMemberInfo` before it is used. */
  dodeMemberId?: string
  memberId?: string
  /** The `memberId` of the row from which she was resolved; set by the app, and switches alliance points on. */
  rudoMemberId?: string
}

export type Sex = 'male' | 'female'

/** A member of a partner company of the points alliance. */
export interface PartnerCompanyMember {
  memberCompanyId: string
  memberId: string
  dodeMemberId: string
  avatar?: string
  memberName?: string
  mobileNo: string
  lastConsumeTime?: number
  canuseWFCard: number
}

/** A group that the clerk names and fills by hand. */
export interface LabelGroup {
  id: string
  labelName: string
}

export interface LabelGroupForm {
  tenantId: string
  shopId: string
  labelName: string
  /** Only when a group is edited. */
  labelId?: string
  /** Member ids. Without them the group keeps its members. */
  members?: string[]
}

export interface MemberQuery {
  tenantId: string
  /** Empty in a post of the enterprise. */
  shopId: string
  chooseTab?: 'all'
  cardTypes?: string[]
  levelIds?: string[]
  searchWords?: string
  /** 1 looks at the last four digits of phone and card number, and at whole card numbers; else at name and phone. */
  type?: 1
}

export interface MemberForm {
  mobileNo: string
  memberName: string
  avatar: string
  birthday: string
  sex: Sex | ''
  /** Group ids. */
  label: string[]
  source: 'app_clerk'
  /** The file id of a face picture. */
  urlId?: string
}

export interface ProfileQuery {
  memberId: string
  shopId: string
  /** With statistics and chart. */
  conStat?: true
  /** With today's write-offs of each service. */
  countWriteOffDay?: true
  /** States of the cards wanted, joined by commas. */
  cardStatus?: string
}

/** All holders of one card. */
export interface CardGroup extends CardInfo {
  groupName: string
  countMember: number
  /** The money left on all stored-value cards. */
  storeSurplus?: number
  /** What all count and time cards cost, and their uses in all and left. */
  saleMoney?: number
  serviceTotal?: number
  serviceSurplus?: number
  services?: string
}

export interface CustomGroup {
  groupId: string
  groupName: string
  countMember: number
}

/** The numbers of the physical cards that are sold together. */
export interface CardNumbers {
  /** Typed, or read from the cards. */
  buyType: 'CARD' | 'NFC'
  quantity: number
  cardNos: string[]
  nfcNos: string[]
  isSeries: boolean
}

export interface CardSale {
  memberId: string
  cardId: string
  expireDate?: string
  expireDay?: string
  /** The only pay mode; empty when several pay together. */
  payMode: string
  /** Empty when nothing is to be paid. */
  payModes: PayModeLine[]
  /** When the money was received. */
  rechargeDate: number
  /** Before and after the deductions. */
  chargeMoney: number
  realMoney: number
  useIntegral: number
  /** What the points pay. */
  deductMoney: number
  integralDeduct: IntegralDeductInfo | null
  isDeduct: boolean
  services?: CardService[]
  coupon?: { couponId: string; payMode: 'coupon'; payMoney: number }
  /** Physical cards only, with the numbers of one of the two kinds. */
  quantity?: number
  buyType?: CardNumbers['buyType']
  cardNos?: string[]
  nfcNos?: string[]
}

export interface CardSaleAnswer {
  /** The bill. */
  bizId?: string
  /** What is still to be collected online. */
  onLinePayModes?: PayModeLine[]
}

export interface WriteOff {
  memberId: string
  memberCardId: string
  /** `num` is how many units go. */
  services: MemberCardService[]
  remark: string
  memberCanSeeRemark: boolean
}
