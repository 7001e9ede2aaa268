import { confirm } from '@/core/confirm'
import { thenReload, type Shown } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { useCooperationStore } from '@/store/cooperation'
import { STEPS } from '@/store/cooperation/rules'
import type { KickbackSettleRequest, KickbackSide } from '@/store/cooperation/types'
import { toast } from '@/store/toast'

/**
 * The step of one side: marks kickbacks as paid, or confirms their payment, after a question. `shown` then loads anew;
 * before that `done` gets the settlement's id, where the service tells it.
 */
export function useSettling() {
  const store = useCooperationStore()
  const { commit } = useOverlay()

  return async (
    side: KickbackSide,
    request: KickbackSettleRequest,
    shown: Shown,
    done: (id?: string) => void = () => {},
  ) => {
    const { verb } = STEPS[side]
    const question = `确认后不可更改，是否确认？\n￥${request.money}`
    if (!(await confirm(question, { title: `${verb}佣金` }))) return
    const settle = side === 'pay' ? store.payPartnerCouponKickback : store.confirmPartnerCouponKickback
    const send = async () => {
      done((await settle(request)).data?.id)
      toast.success(`${verb}成功`)
    }
    await commit(`正在${verb}`, () => thenReload(shown, send), [side, request.recordId])
  }
}
