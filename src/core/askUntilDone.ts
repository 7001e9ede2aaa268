import { confirm, type Words } from './confirm'
import { useOverlay, type Work } from './overlay'
import { until } from './router/desks'

/**
 * A question that stays open until what it asks about is done: after a failure one more tap tries again.
 *
 *   const askUntilDone = useAskUntilDone()
 *   const remove = () => askUntilDone('确定删除？', { danger: true }, '正在删除', () => thenReload(list, () => store.remove(id)))
 */
export function useAskUntilDone() {
  const { run } = useOverlay()
  return (question: string, words: Words, msg: string, act: (work: Work) => Promise<unknown>) => {
    const isDone = () =>
      new Promise<boolean>(resolve => {
        void run(msg, async work => {
          void until(() => work.isGivenUp).then(() => resolve(true)) // the screen beneath then tells how it stands
          await act(work).catch(failure => {
            resolve(false)
            throw failure
          })
          resolve(true)
        })
      })
    return confirm(question, words, isDone)
  }
}
