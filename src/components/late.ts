import { defineAsyncComponent, defineComponent, type AsyncComponentLoader, type Component } from 'vue'
import { GoneFile } from '@/core/lateFiles'
import { insist } from '@/core/polling'
import { toast } from '@/store/toast'

/** Closes what cannot be drawn, so that the next tap opens it anew. */
const Closed = defineComponent((_, { attrs }) => {
  const { onClose, onAnswer } = attrs as { onClose?: () => void; onAnswer?: (agreed: boolean) => void }
  onClose?.()
  onAnswer?.(false)
  return () => null
})

/** A part of a screen whose file is fetched when it is first drawn. Whoever has opened a popup waits for it: it must come. */
export const late = <T extends Component>(load: AsyncComponentLoader<T>) =>
  defineAsyncComponent({
    loader: () =>
      load().catch(failure => {
        if (failure instanceof GoneFile) throw failure
        toast.fail('加载失败，请检查网络')
        return insist(load)
      }),
    errorComponent: Closed,
  })
