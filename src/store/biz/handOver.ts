import { setFlag, takeFlag } from '@/core/flags'
import { newId } from '@/core/ids'
import type { MemberCard } from '@/store/card/types'
import { useCouponStore } from '@/store/coupon'
import type { MemberCoupon } from '@/store/coupon/types'
import { useGoodsStore } from '@/store/goods'
import type { CartLine } from '@/store/goods/types'
import { useIntegralStore } from '@/store/integral'
import type { IntegralDeductInfo } from '@/store/integral/types'
import { useMemberStore } from '@/store/member'
import type { MemberInfo } from '@/store/member/types'
import { useOrderStore } from '@/store/order'
import type { ChosenTable } from '@/store/order/types'
import { useBizStore } from '.'
import type { ShownOrder } from './types'

/** All that pickers and checkouts hand each other while a bill is prepared. Each lies in the store of its kind. */
interface HandOvers {
  /** The name of the bill. */
  draft: string
  cart: CartLine[]
  member: MemberInfo | null
  /** The card number by which the member was found. */
  nfcNo: string | null
  card: MemberCard | null
  coupon: MemberCoupon | null
  points: IntegralDeductInfo | null
  table: ChosenTable | null
  /** The open order that the bill extends or settles, as it was shown. */
  order: ShownOrder | null
}

export const handOvers = (): HandOvers => ({
  draft: useBizStore().draft,
  cart: useGoodsStore().shoppingCart,
  member: useMemberStore().cacheChooseMember,
  nfcNo: useMemberStore().cacheNfcNo,
  card: useMemberStore().cacheChooseStoreCard,
  coupon: useCouponStore().deductInfo,
  points: useIntegralStore().deductInfo,
  table: useOrderStore().cacheChooseTable,
  order: useBizStore().shownOrder,
})

/** Begins a bill with these and nothing else: whatever the bill before has left is gone. */
export function startBill({
  draft = newId(),
  cart = [],
  member,
  nfcNo,
  card,
  coupon,
  points,
  table,
  order,
}: Partial<HandOvers> = {}) {
  useBizStore().draft = draft
  useGoodsStore().setShoppingCart(cart)
  useMemberStore().setChooseMember(member ?? null)
  useMemberStore().setChooseNfcNo(nfcNo ?? null)
  useMemberStore().setChooseStoreCard(card ?? null)
  useCouponStore().setDeductInfo(coupon ?? null)
  useIntegralStore().setDeductInfo(points ?? null)
  useOrderStore().setChooseTable(table ?? null)
  useBizStore().shownOrder = order ?? null
}

/** Whether a refund was made since the screen was left that began it; the lists behind it then load anew. */
export function takeRefund() {
  const isDone = takeFlag('refreshPage', 'r')
  if (isDone) setFlag('refreshPage')
  return isDone
}
