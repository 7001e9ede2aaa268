import { computed, onBeforeUnmount, reactive } from 'vue'
import { useBookingTime } from '@/core/days'
import { restWhileHidden } from '@/core/shown'
import type { PayModeLine } from '@/store/biz/types'
import { changeQuantity } from '@/store/card/numbers'
import { cardSale, saleSums } from '@/store/card/sale'
import { useCouponStore } from '@/store/coupon'
import { useIntegralStore } from '@/store/integral'
import { offersDeduction } from '@/store/integral/rules'
import { useMemberStore } from '@/store/member'
import { useTenantStore } from '@/store/tenant'
import { toast } from '@/store/toast'

const CHANNEL = 'card-selling'

/**
 * What a card sale is made of: the member who was put down for it, and the card, the numbers, the coupon and the points,
 * which lie in the stores, where the pickers put them.
 */
export function useCardSale(isPhysical: boolean) {
  const members = useMemberStore()
  const coupons = useCouponStore()
  const integral = useIntegralStore()

  const member = members.buyCardMember
  members.setChooseCard(null)
  integral.setDeductInfo(null)
  restWhileHidden()
  onBeforeUnmount(() => {
    members.setBuyCardMember({})
    members.setNfcData({})
    members.setChooseCard(null)
  })
  integral
    .queryCurrentIntegralConfig({ tenantId: useTenantStore().info.id, type: CHANNEL })
    .catch(() => toast.fail('积分配置查询失败，如需使用积分抵扣金额请退出页面重新进入'))

  const card = computed(() => members.cacheChooseCard)
  const quantity = computed({
    get: () => members.nfcData.quantity ?? 1,
    set: quantity => members.setNfcData(changeQuantity(members.nfcData, quantity)),
  })
  /** What another screen has left in the store is no choice while the cell is hidden. */
  const offersPoints = computed(() => !!member.id && offersDeduction(integral.currentConfig, CHANNEL))
  const points = computed(() => (offersPoints.value ? integral.deductInfo : null))
  const coupon = computed(() => (member.id ? coupons.deductInfo : null))
  const receiveDate = useBookingTime()

  return reactive({
    member,
    card,
    quantity,
    receiveDate,
    offersPoints,
    sums: computed(() =>
      saleSums({
        card: card.value,
        quantity: quantity.value,
        coupon: coupon.value,
        deductMoney: points.value?.deductMoney,
      }),
    ),
    /** What is sent, with what is collected. */
    request: (lines: PayModeLine[]) =>
      cardSale(
        {
          member,
          card: card.value!,
          numbers: isPhysical ? { ...members.nfcData, quantity: quantity.value } : undefined,
          coupon: coupon.value,
          points: points.value,
          receiveDate: receiveDate.value,
        },
        lines,
      ),
  })
}
