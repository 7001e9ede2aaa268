/** Count card, time card, stored-value card, rights card. The app creates no rights cards. */
export type CardType = 'times_count' | 'time_interval' | 'store' | 'rights'

/** How a card looks; a card on sale, a member's card and a bill's card all carry it. */
export interface CardLook {
  cardName: string
  cardType: CardType
  /** An address or a file id. */
  bgUrl?: string
  /** Of the name and of what the card holds. */
  primaryColor?: string
  /** Of the shop and the validity. */
  bottomColor?: string
  /** Of the badges on gifts. */
  tagColor?: string
  tagBgColor?: string
}

/** One of the two, or neither yet. */
export interface Validity {
  /** Counted from the day the card opens: years, months and days joined by commas; "-1,0,0" is for ever. */
  expireDay?: string
  /** The last day, "yyyy-MM-dd"; the card still counts on that day. */
  expireDate?: string
}

export interface UseLimits {
  /** Whether the two limits below hold. */
  limitTimes?: boolean
  /** Most units of one item in a visit, and in a day. */
  limitOnce?: number | string
  limitDay?: number | string
}

/** A service that a card on sale holds. */
export interface CardService {
  skuId: string
  skuName: string
  /** Units; -1 is without limit. */
  num: number
  /** "次" … */
  unit?: string
  /** A gift as a whole. */
  isGive?: boolean
  /** Units given on top of `num`; only on count cards. */
  giveNum?: number
}

/** A service picked for a card that is being made: a row of the catalogue, completed. */
export interface PickedService {
  sku_id: string
  sku_name: string
  unit?: string
  /** Preferred to `unit`. */
  unitName?: string
  /** Absent or negative is without limit. */
  num?: number
  isGive?: boolean
  giveNum?: number
}

/** What a member's card still holds of a service. */
export interface MemberCardService {
  id: string
  skuId?: string
  skuName: string
  /** Units bought; 0 or less is without limit. */
  total: number
  /** Units left; -1 is without limit. */
  surplus: number
  used?: number
  /** Write-offs of today, however many units each took. Only when the member was asked for with `countWriteOffDay`. */
  wfCount?: number
  unit?: string
  num?: number
  isGive?: boolean
  giveNum?: number
}

/** A card that the business sells. Money is in yuan. */
export interface CardInfo extends CardLook, Validity, UseLimits {
  id: string
  /** Paused or not, which `stopSale` tells too. */
  status: 'normal' | 'halt'
  statusName?: string
  /** Customers do not see the card; the counter may still sell it. */
  stopSale?: boolean
  bgId?: string
  /** Not of stored-value cards, which cost what they load: `storedValueMoney`. */
  price?: number
  storedValueMoney?: number
  /** Loaded on top of what was paid. */
  presentMoney?: number
  /** In 折: 8.5 is 85 % of the price, 10 is none. */
  discount?: number
  /** A time card's validity starts at the sale, which is also what anything unknown means, or at its first use. */
  openDate?: 'open' | 'first_use'
  /** The longest a time card may be suspended, in days; 0 or absent is without limit. */
  maxStopDay?: number | string
  /** Usable in every shop of the enterprise. */
  universal?: boolean
  /** Whoever holds the card pays member prices. */
  enjoyMemberPrice?: boolean
  /** "1": each customer may buy the card once. */
  onlyBuyTimes?: string
  membershipInterests?: string
  /** Whoever buys the card has to look at the interests for 3 seconds. */
  forcedViewing?: boolean
  /** The coupon bag that comes with the card, and how many of it are left. */
  giveCouponBag?: string
  couponStock?: number
  service?: CardService[]
  /** Cards left to sell; absent is without limit. */
  surplus?: number
  /** Cards sold. */
  used?: number
  /** Members who hold the card; only in the list of groups. */
  countMember?: number
  /** Of rights cards. */
  faceValue?: number
}

export type MemberCardStatus = 'unopen' | 'inuse' | 'stop' | 'expire' | 'useup' | 'del' | 'unpay' | 'invalid'

/** A card that a member holds. */
export interface MemberCard extends CardLook, Validity, UseLimits {
  id: string
  memberId: string
  /** Stands in for `bgUrl`. */
  bgImg?: string
  status: MemberCardStatus
  statusName?: string
  /** In milliseconds, once it is fixed; -1 is for ever. */
  useEndTime?: number
  maxStopDay?: number | string
  /** What is left on a stored-value card. */
  surplus?: number
  storedValueMoney?: number
  presentMoney?: number
  /** In 折, and the same as a factor of the price. */
  discount?: number
  discountNum?: number
  enjoyMemberPrice?: boolean
  /** Of the physical card: the number printed on it, or its NFC tag. */
  cardNo?: string
  nfcNo?: string
  createdDate: number
  service?: MemberCardService[]
}

/** A face that a card can be given. */
export interface CardBackground extends Pick<CardLook, 'primaryColor' | 'bottomColor' | 'tagColor' | 'tagBgColor'> {
  id: string
  bgUrl: string
}

/** What holders of a card enjoy. */
export interface MembershipInterest {
  forcedViewing: boolean
  messageContent: string
}

/** The card that is being made, as far as it has got; amounts are texts. */
export interface CardDraft extends Validity {
  cardType?: CardType
  cardName?: string
  bgId?: string
  sellingPrice?: string
  discount?: string
  storedValueMoney?: string
  presentMoney?: string
  service?: PickedService[]
}

/** A new card, as it is sent. */
export interface CardForm
  extends Validity, UseLimits, Pick<CardInfo, 'openDate' | 'onlyBuyTimes' | 'giveCouponBag' | 'membershipInterests'> {
  bgId: string
  cardName: string
  cardType: CardType
  tenantId: string
  shopId?: string
  universal: boolean
  enjoyMemberPrice: boolean
  forcedViewing: boolean
  canTransfer?: boolean
  price?: string
  maxStopDay?: string
  service?: Omit<CardService, 'skuName' | 'unit'>[]
  discount?: string | number
  storedValueMoney?: string
  presentMoney?: string
}

/** What can still be changed once a card is on sale. */
export interface CardUpdate {
  cardId: string
  /** Empty makes the card free. */
  price?: number | string
  membershipInterests?: string
  forcedViewing?: boolean
  enjoyMemberPrice?: boolean
  /** Absent: no bag comes with the card any more. */
  giveCouponBag?: string
}

/** What stopping and resuming change on a member's card. */
export interface CardChange {
  services: MemberCardService[]
  status: MemberCardStatus
}

/** A time that a member's card was stopped. Times are in milliseconds. */
export interface CardStopRecord {
  /** Days, or "--" when nobody said how long. */
  stopDay: number | string
  stopDate: number
  stopType: string
  /** Absent while the card is stopped. */
  recoveryDate?: number
  recoveryType?: string
  /** The end of validity before and after; -1 when it did not move. */
  preUseEndTime: number
  postUseEndTime?: number
}

/** A sale of a card. */
export interface CardSaleRecord {
  avatar?: string
  member_name?: string
  mobile_no?: string
  pay_amount?: number
  pay_time: number
}

/** A member who holds a card, with what is left on it. */
export interface CardHolderRow extends Pick<Validity, 'expireDay'> {
  id: string
  memberName?: string
  mobileNo?: string
  avatar?: string
  /** The index letter of the name. */
  fl: string
  /** How many of this card the member holds. */
  cardCount: number
  useEndTime?: number
  cardStatus: MemberCardStatus
  storeSurplus?: number
  serviceSurplus?: number
  saleMoney?: number
  serviceTotal?: number
}
