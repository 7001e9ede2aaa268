import { useOverlay } from '@/core/overlay'
import { useStepBack } from '@/core/router'
import { toast } from '@/store/toast'

/**
 * What a form ends with: `save(() => store.addClerk(form), '添加成功')` sends once, tells, and goes back to a list that
 * then loads anew. After a lost answer it asks before it sends again. Whoever has given up waiting keeps the form, for it
 * may have been corrected since.
 */
export function useSave() {
  const { commit } = useOverlay()
  const stepBack = useStepBack()
  return (send: () => Promise<unknown>, done = '', waiting = '保存中') =>
    commit(waiting, async () => {
      await send()
      if (done) toast.success(done)
      await stepBack()
    })
}
