import { useAskUntilDone } from '@/core/askUntilDone'
import { saveImageToPhone } from '@/core/images'
import { useOverlay } from '@/core/overlay'
import { isGranted, reqExternalStoragePermission } from '@/core/permissions'
import { useCollageStore } from '@/store/collage'
import { toast } from '@/store/toast'

interface Shelved {
  id: string
  /** "RACKING" is on the shelf, "SOLD_OUT" off it; anything else is sold out. */
  state: string
  expireState?: boolean
}

/** What a shop does with a group buy or a short-video activity, from its list and from its detail. */
export function useCampaign() {
  const { run } = useOverlay()
  const askUntilDone = useAskUntilDone()
  const { modifyCollageGoods, sendPoster } = useCollageStore()

  /** Puts it on the shelf or takes it off, by the way in which the screen changes it. */
  function shelve({ id, state, expireState }: Shelved, change: (send: () => Promise<unknown>) => Promise<unknown>) {
    if (expireState) return toast.fail('该商品已过期，不能重新上架')
    const isOff = state === 'SOLD_OUT'
    return askUntilDone(
      `是否${isOff ? '上架' : '下架'}商品？`,
      { title: '提示', closeOnClickOverlay: true },
      '加载中',
      () => change(() => modifyCollageGoods({ type: 2, id, value: isOff ? 1 : state === 'RACKING' ? 0 : undefined })),
    )
  }

  const telling = (message: string) => (failure: unknown) => {
    toast.fail(message)
    throw failure
  }

  async function savePoster(collageGoodsId: string) {
    if (!(await isGranted(reqExternalStoragePermission()))) return
    return run('正在生成海报，请稍候', async () => {
      const address = await sendPoster({ collageGoodsId }).catch(telling('海报生成失败！'))
      await saveImageToPhone(address).catch(telling('海报图片写入失败！'))
      toast.success('海报已存入相册')
    })
  }

  return { shelve, savePoster }
}
