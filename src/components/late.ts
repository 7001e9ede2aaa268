import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'
import { insist } from '@/core/polling'
import { toast } from '@/store/toast'

/** A popup whose file is fetched when it first opens. Whoever has opened it waits for its answer: it must come. */
export const late = <T extends Component>(load: AsyncComponentLoader<T>) =>
  defineAsyncComponent(() =>
    load().catch(() => {
      toast.fail('加载失败，请检查网络')
      return insist(load)
    }),
  )
