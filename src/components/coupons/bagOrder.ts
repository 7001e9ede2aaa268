import { confirm } from '@/core/confirm'
import { thenReload, type Shown } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { refundWarning } from '@/store/coupon/order'
import { useOrderStore } from '@/store/order'
import { toast } from '@/store/toast'
import { useVideoCouponStore } from '@/store/videoCoupon'

interface Audited {
  id: string
  bizMode: string
  couponState?: string
}

/**
 * What a shop does with an order of a coupon bag, from the list and from the order's own screen. `shown` is what shows it,
 * and loads anew unless the service tells how the order stands.
 */
export function useBagOrder(shown: Shown) {
  const { commit } = useOverlay()

  /** Passes or refuses a refund, and answers the order's new states; nothing when the clerk thought better of it. */
  async function audit({ id, bizMode, couponState }: Audited, state: 'PASS' | 'REFUSE') {
    const warning = state === 'PASS' && refundWarning(couponState)
    if (warning && !(await confirm(warning, { title: '提示', danger: true }))) return
    const ask = async () =>
      bizMode === 'videoCoupon'
        ? void (await useVideoCouponStore().refundAudit({ collageRecordDetailId: id, state }))
        : useOrderStore().orderRefundAudit({ bizMode, orderId: id, state })
    let states: Awaited<ReturnType<typeof ask>>
    const send = async () => {
      const answer = await ask()
      if (answer?.recordDetailState) states = answer
      toast.success(state === 'PASS' ? '已通过' : '已拒绝')
    }
    const reload = async () => void (states ?? (await (shown.renew ?? shown.reload)()))
    await commit('提交中', () => thenReload({ reload, lapse: shown.lapse }, send), id)
    return states
  }

  return { audit }
}
