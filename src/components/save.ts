import { useAskUntilDone } from '@/core/askUntilDone'
import type { Words } from '@/core/confirm'
import { setFlag, tellNews } from '@/core/flags'
import { useOverlay } from '@/core/overlay'
import { useStepBack } from '@/core/router'
import { toast } from '@/store/toast'

/**
 * What a form ends with: `save(() => store.addClerk(form), '添加成功')` sends once, tells, and goes back to a list that
 * then loads anew. After a lost answer it asks before it sends again, on the next screen too when it is told what is
 * `sent`. Whoever has given up waiting keeps the form, for it may have been corrected since.
 */
export function useSave() {
  const { commit } = useOverlay()
  const stepBack = useStepBack()
  return (send: () => Promise<unknown>, done = '', waiting = '保存中', ...sent: unknown[]) =>
    commit(
      waiting,
      async () => {
        await send()
        if (done) toast.success(done)
        await stepBack()
      },
      ...sent,
    )
}

/** The same for a record that is removed, after a question that stays open until it is. */
export function useRemoval() {
  const askUntilDone = useAskUntilDone()
  const stepBack = useStepBack()
  return (question: string, words: Words, send: () => Promise<unknown>, done = '', waiting = '正在删除') =>
    askUntilDone(question, { ...words, danger: true }, waiting, async work => {
      work.goesOn = work.isRemoval = true // nobody can do anything with what is gone
      setFlag('refreshPage') // also when the answer is lost
      await send()
      if (done) toast.success(done)
      await stepBack()
      if (work.isGivenUp) tellNews()
    })
}
