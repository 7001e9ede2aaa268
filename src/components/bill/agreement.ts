import { useOverlay } from '@/core/overlay'
import { toast } from '@/store/toast'

const SEEN = (
  'applyType state reasonKey refundReason remark shopRemark refundImg refParams refundMoney refPackMoney ' +
  'refDistributionFee allRefund refGoods goodsName skus amount saleMoney attributes attributeId valueText'
).split(' ')

/** What a clerk sees of an application: a service may write beside it what differs in each of its answers. */
export const seenOf = (claim: unknown) => JSON.stringify(claim, SEEN)

/**
 * A customer may ask for another sum, or for nothing any more, while the shop looks at what she has asked for. So it is
 * read again before it is agreed to; what has changed then stands on the screen, and nothing is sent:
 *
 *   const agree = useAgreement(order.reload)
 *   agree(() => order.value?.refApply, () => audit('PASS'))
 */
export function useAgreement(reload: () => Promise<unknown>) {
  const { run } = useOverlay()
  return async <Answer>(claim: () => unknown, send: () => Promise<Answer>) => {
    const shown = seenOf(claim())
    const isRead = await run('正在核对', () => reload().then(() => true))
    if (!isRead) return
    if (seenOf(claim()) === shown) return send()
    toast.fail('退款申请已变更，请核对后再处理')
  }
}
