import { useAgreement } from '@/components/bill/agreement'
import { setFlag } from '@/core/flags'
import { thenReload, useLoad } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { routeQuery, router } from '@/core/router'
import { useBizStore } from '@/store/biz'
import { takeRefund } from '@/store/biz/handOver'
import { useSaleOrderListStore } from '@/store/saleOrderList'
import type { RefundLine } from '@/store/saleOrderList/types'
import { withRightAt } from '@/store/session/rights'
import { toast } from '@/store/toast'

/** The order of a detail screen, and what both kinds of them can do. */
export function useMealOrder() {
  const { id = '' } = routeQuery()
  const { run, commit } = useOverlay()
  const order = useLoad(() => useBizStore().queryBizDetail({ id }))
  // The screen is built anew when its refund is done.
  takeRefund()

  /** The lists behind load anew, also when the answer is lost. */
  const change = (msg: string, done: string, send: () => Promise<unknown>, work = run) =>
    work(msg, () =>
      thenReload(order, async () => {
        setFlag('changeOrder')
        await send()
        toast.success(done)
      }),
    )

  /** Gives a paid order up, of which only the bill lists hear. */
  const reverse = () =>
    commit('处理中，请稍候', () => thenReload(order, () => useBizStore().reverseBill({ bizId: id })), id)

  /** Answers what the customer has asked for. */
  const answer = (state: 'PASS' | 'REFUSE', payList?: RefundLine[]) =>
    change(
      '处理中',
      state === 'PASS' ? '已同意' : '已拒绝',
      () => useSaleOrderListStore().refundAudit({ state, orderId: order.value!.orderId, payList }),
      (msg, work) => commit(msg, work, id),
    )

  function refund(path: '/refundOrder' | '/storeRefundOrder') {
    setFlag('changeOrder')
    const { orderId, shopId } = order.value!
    return withRightAt(shopId, '1006', () => router.push({ path, query: { orderId } }))
  }
  const agree = useAgreement(order.reload)
  const claim = () => [order.value?.orderStatus, order.value?.refApply]
  const audit: typeof answer = (state, payList) =>
    state === 'PASS' ? agree(claim, () => answer(state, payList)) : answer(state, payList)
  return { order, change, answer: audit, refund, reverse }
}
