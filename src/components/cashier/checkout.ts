import { computed, onActivated, onBeforeUnmount, reactive, ref, shallowRef, watch } from 'vue'
import { sameId } from '@/core/ids'
import { useNewest } from '@/core/load'
import { debounce } from '@/core/rate'
import { useBizStore } from '@/store/biz'
import { essenceOf } from '@/store/biz/cart'
import { paymentOf } from '@/store/biz/payment'
import { priceBill, type Pricing } from '@/store/biz/pricing'
import type { DiscountChoice, PayModeLine, PreferentialQuery } from '@/store/biz/types'
import { useCardStore } from '@/store/card'
import { useCouponStore } from '@/store/coupon'
import { useGoodsStore } from '@/store/goods'
import { useIntegralStore } from '@/store/integral'
import { offersDeduction } from '@/store/integral/rules'
import { useMemberStore } from '@/store/member'
import type { MemberInfo } from '@/store/member/types'
import { toast } from '@/store/toast'
import { useUserStore } from '@/store/user'
import { useWebsocketStore } from '@/store/websocket'
import { useOwnBill } from './ownBill'

interface Till {
  /** What is to be paid, and the booking's deposit that is left. */
  money: () => Pick<Pricing, 'cardable' | 'plain' | 'deposit'>
  /** Asks the service for its choice of card, coupon and points, `wait` ms after the last change. */
  advice?: { wait: number; query?: () => Pick<PreferentialQuery, 'nfcNo' | 'bookSurplusDepositMoney'> }
  /** Somebody else pays, who may have other prices. */
  onMember?: (member: MemberInfo | null) => void
  /** A member was picked in the search, perhaps the same by another card. */
  onPick?: () => unknown
}

export type Checkout = ReturnType<typeof useCheckout>

/**
 * The heart of every till: who pays, with which card, coupon and points, and what the bill then costs. The screen says
 * what is to be paid and draws it:
 *
 *   const checkout = useCheckout({ money: () => ({ cardable: amount.value }) })
 *   <MemberCell :checkout />  <Deductions :checkout />  <Money :value="checkout.price.payAmount" />
 *   store.addBizFlow({ ...checkout.payment(lines), … })
 *
 * Card, coupon and points lie in the stores, where the pickers put them; what other screens put there while this one is
 * hidden is undone. A checkout that was left backwards or replaced is built anew the next time.
 */
export function useCheckout({ money, advice, onMember, onPick }: Till) {
  const biz = useBizStore()
  const coupons = useCouponStore()
  const integral = useIntegralStore()
  const members = useMemberStore()
  const { user } = useUserStore()
  const { ask, asking, forget } = useNewest()

  const { shown, visit } = useOwnBill()
  const whileShown = <Value>(read: () => Value) => computed<Value>(last => (shown.value ? read() : last!))

  const member = shallowRef<MemberInfo | null>(null)
  const card = whileShown(() => members.cacheChooseStoreCard)
  const coupon = whileShown(() => coupons.deductInfo)
  const points = whileShown(() => integral.deductInfo)
  /** The discount that was tapped. */
  const chosen = ref<DiscountChoice>()
  /** The service is to choose, and has not been asked yet. */
  const due = ref(false)
  const autoChoose = computed(() => due.value || asking.value)
  /** Members of the points alliance may pay with the points of its other companies. */
  const rudoMemberAuth = ref(false)

  const price = whileShown(() =>
    priceBill({
      ...money(),
      member: member.value,
      card: card.value,
      coupon: coupon.value,
      points: points.value,
      chosen: chosen.value,
    }),
  )

  watch(
    () => card.value?.id,
    () => (chosen.value = undefined),
    { flush: 'sync' },
  )
  watch(
    () => (coupon.value?.discountType === 'DISCOUNT' ? coupon.value.id : undefined),
    id => id && (chosen.value = undefined),
    { flush: 'sync' },
  )

  /** A discount that was tapped goes before the coupon that is one. Without one the service and the rules decide again. */
  function choose(discount?: DiscountChoice) {
    decline()
    if (discount && coupon.value?.discountType === 'DISCOUNT') coupons.setDeductInfo(null)
    chosen.value = discount
  }

  const picks = () => [card.value, coupon.value, points.value]
  const askAdvice = debounce(async () => {
    if (!due.value || !shown.value) return
    due.value = false
    const { cardable = 0, plain = 0 } = money()
    const query: PreferentialQuery = {
      shopId: user.shopId ?? '',
      memberId: member.value!.id,
      canDiscountMoney: Number(cardable),
      noDiscountMoney: Number(plain),
      ...advice!.query?.(),
    }
    const before = picks()
    await ask(biz.calcBillPreferential(query), choice => {
      // What came too late for the screen is asked again when it is back.
      if (!shown.value) return void (due.value = true)
      if (!choice) return // what was chosen before stays
      if (picks().some(pick => pick && !before.includes(pick))) return // the clerk was quicker
      const worth = () => [card.value?.id, coupon.value?.id, coupon.value?.money, points.value?.deductMoney]
      const last = worth()
      members.setChooseStoreCard(choice.chooseStoreCard || null)
      coupons.setDeductInfo(choice.couponDeduct || null)
      integral.setDeductInfo(choice.integralDeductInfo || null)
      // Its discount stands once it no longer changes what it is based on.
      if (worth().every((one, at) => one === last[at])) chosen.value = choice.discountChecked || undefined
    })
  }, advice?.wait ?? 0)

  /** After whatever changes the bill. */
  function advise() {
    if (!advice || !member.value?.id) return
    due.value = true
    askAdvice()
  }

  /** The service no longer chooses. */
  function decline() {
    forget()
    due.value = false
  }

  let isHeld = false
  /** What is paid now stays as the customer was told. A choice that was still awaited is asked for again by `renew`. */
  function hold() {
    isHeld = autoChoose.value
    decline()
  }

  /** A card, a coupon and points belong to one member. */
  function setMember(next: MemberInfo | null) {
    if (next?.rudoMemberId) rudoMemberAuth.value = true
    const isSame = next?.id === member.value?.id
    member.value = next
    members.setChooseMember(next)
    if (isSame) return
    decline()
    members.setChooseStoreCard(null)
    coupons.setDeductInfo(null)
    integral.setDeductInfo(null)
    chosen.value = undefined
    onMember?.(next)
    advise()
  }

  /** Whoever comes back without a pick keeps the member who was there. */
  async function goChooseMember(query: Record<string, string> = {}) {
    const { cacheNfcNo } = members
    members.setChooseMember(null)
    members.setChooseNfcNo(null)
    await visit({ path: '/searchMemberForWFC', query: { from: 'addPipeline', ...query } })
    const picked = members.cacheChooseMember
    if (!picked) {
      members.setChooseMember(member.value)
      members.setChooseNfcNo(cacheNfcNo)
      return
    }
    chosen.value = undefined
    setMember(picked)
    await onPick?.()
  }

  function clearMember() {
    members.setChooseNfcNo(null)
    setMember(null)
  }

  /** No card is chosen until one is tapped. */
  async function goChooseStoreCard() {
    decline()
    members.setChooseStoreCard(null)
    await visit('/chooseMemberStoreCard?from=addPipeline')
  }

  /** How often coupon and points had to be asked for again. */
  const renewals = ref(0)
  /** After a refusal: another till may have used the card, the coupon or the points. What is gone is no longer chosen. */
  async function renew() {
    renewals.value++
    if (isHeld) advise()
    const { id } = card.value ?? {}
    if (!id) return
    const { data } = await useCardStore().memberCanUseStoreCardList({ memberId: member.value!.id, page: 0, size: 50 })
    if (sameId(card.value?.id, id)) members.setChooseStoreCard(data.find(one => sameId(one.id, id)) ?? null)
  }

  onActivated(() => due.value && askAdvice())

  integral
    .queryCurrentIntegralConfig({ tenantId: user.tenantId ?? '', type: 'pay' })
    .catch(() => toast.fail('积分配置查询失败，如需使用积分抵扣金额请退出页面重新进入'))
  useWebsocketStore().init({ userId: user.id ?? '', messageBack: () => {} })
  onBeforeUnmount(() => useWebsocketStore().close())

  return reactive({
    member,
    card,
    coupon,
    points,
    price,
    autoChoose,
    rudoMemberAuth,
    showIntegralDeduct: computed(
      () => offersDeduction(integral.currentConfig, 'pay') || (rudoMemberAuth.value && !!member.value?.rudoMemberId),
    ),
    renewals,
    renew,
    choose,
    advise,
    hold,
    /** What tells the bill from the next customer's. */
    essence: () => [member.value?.id, price.value.amount, essenceOf(useGoodsStore().shoppingCart)],
    setMember,
    visit,
    goChooseMember,
    clearMember,
    goChooseStoreCard,
    /** What is saved of the payment, with what is collected. */
    payment: (lines: PayModeLine[]) =>
      paymentOf(
        price.value,
        { member: member.value, card: card.value, coupon: coupon.value, points: points.value },
        lines,
      ),
  })
}
