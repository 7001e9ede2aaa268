import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'
import { insist } from '@/core/polling'
import { toast } from '@/store/toast'

/** A part of a screen whose file is fetched when it is first drawn. Whoever has opened a popup waits for it: it must come. */
export const late = <T extends Component>(load: AsyncComponentLoader<T>) =>
  defineAsyncComponent(() =>
    load().catch(() => {
      toast.fail('加载失败，请检查网络')
      return insist(load)
    }),
  )
