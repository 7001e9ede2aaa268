import { confirm } from '@/core/confirm'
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
 * What a shop does with an order of a coupon bag, from the list and from the order's own screen. `lookUp` shows how it
 * stands after a failure, which may have been a success.
 */
export function useBagOrder(lookUp: () => Promise<unknown>) {
  const { commit } = useOverlay()

  /** Passes or refuses a refund, and answers the order's new states; nothing when the clerk thought better of it. */
  async function audit({ id, bizMode, couponState }: Audited, state: 'PASS' | 'REFUSE') {
    const warning = state === 'PASS' && refundWarning(couponState)
    if (warning && !(await confirm(warning, { title: '提示', danger: true }))) return
    const send = async () =>
      bizMode === 'videoCoupon'
        ? void (await useVideoCouponStore().refundAudit({ collageRecordDetailId: id, state }))
        : useOrderStore().orderRefundAudit({ bizMode, orderId: id, state })
    const work = async () => {
      const states = await send().catch(failure => {
        void lookUp()
        throw failure
      })
      toast.success(state === 'PASS' ? '已通过' : '已拒绝')
      return states
    }
    return commit('提交中', work, id)
  }

  return { audit }
}
