import { onActivated, reactive } from 'vue'
import { useCatchUp } from '@/core/catchUp'
import { confirm } from '@/core/confirm'
import { onLeft } from '@/core/errand'
import { takeFlag } from '@/core/flags'
import { useLoad } from '@/core/load'
import { routeQuery, router, useStepBack } from '@/core/router'
import { isEmpty } from '@/core/text'
import { idsOf, tilesOf } from '@/core/tiles'
import { useCouponBagStore } from '@/store/couponBag'
import { toast } from '@/store/toast'
import { useVideoCouponStore, type Settings } from '@/store/videoCoupon'
import { fromBag, newActivity, type ActivityDraft } from '@/store/videoCoupon/draft'

/** The settings of an activity while they are edited, and the way to the coupon bag that it sells. */
export function useSettings() {
  const store = useVideoCouponStore()
  const bags = useCouponBagStore()
  const stepBack = useStepBack()
  const { id: goodsId } = routeQuery()

  const { begin, catchUp, seen } = useCatchUp(() => store.storedDraft(goodsId!)) // customers buy meanwhile
  begin(store.settings?.seen)

  const load = (goodsId: string) =>
    store.storedDraft(goodsId).catch(failure => {
      toast.fail('活动信息加载失败，请退出重试', { onClose: stepBack })
      throw failure
    })

  /** Without an id in the address it is the working activity itself that is edited, once there is one. */
  const working = () => (isEmpty(store.videoCoupon) ? newActivity() : (store.videoCoupon as ActivityDraft))

  /** Whoever has left to look whether an activity is there finds its settings again if it is not. */
  async function unanswered() {
    if (goodsId || !isEmpty(store.videoCoupon) || !store.unanswered) return
    const question = '上次填写的活动没有确认保存成功。\n如果列表中没有，可以继续编辑。'
    const isWanted = await confirm(question, { confirmButtonText: '继续编辑', cancelButtonText: '重新填写' })
    if (isWanted === undefined) return void (await stepBack()) // by the back key, which decides nothing
    const made = isWanted ? store.unanswered : undefined
    store.unanswered = undefined
    if (made?.bag) bags.setCouponBag(made.bag)
    return made
  }

  function showBag({ couponBagId, couponBagName, coupons }: ActivityDraft) {
    bags.setCouponBag({ couponBagId, couponBagName, coupons })
    return bags.couponBag
  }

  const settings = useLoad<Settings | undefined>(
    async () => {
      const made = store.settings ?? (await unanswered())
      if (made) return made
      const activity = goodsId ? begin(await load(goodsId)) : working()
      return activity && reactive({ activity, carousel: tilesOf(activity.carousel) })
    },
    {
      land(made) {
        if (!made || store.settings) return
        made.bag = goodsId ? showBag(made.activity) : bags.couponBag
        store.settings = made
      },
    },
  )
  onLeft((_, steps) => {
    if (steps < 0) store.settings = undefined
    else if (store.settings) store.settings.seen = seen()
  })

  /** Whether they can be saved. The bag and the turning pictures, which lie beside the activity, are caught up with too. */
  async function isCurrent() {
    if (!goodsId) return true
    const made = settings.value!
    made.activity.carousel = idsOf(made.carousel)
    const answer = await catchUp(made.activity)
    made.carousel = tilesOf(made.activity.carousel)
    if (made.activity.couponBagId !== bags.couponBag.couponBagId) made.bag = showBag(made.activity)
    return answer
  }

  function pickBag(isAnew = false) {
    const { activityStartTime, activityEndTime } = settings.value!.activity
    if (goodsId && activityStartTime && activityStartTime < Date.now()) return toast.fail('活动已开始，不能修改券包')
    if (isAnew) bags.setCouponBag({})
    return router.push({ path: '/selectCouponBag', query: { activityStartTime, activityEndTime } })
  }
  onActivated(() => {
    const { couponBag: bag } = bags
    if (!takeFlag('coupon') || !store.settings) return
    // The word may also mean that coupons have changed, and the same bag is no reason to type everything again.
    const isSame = store.settings.bag?.couponBagId === bag.couponBagId
    store.settings.bag = bag
    if (isSame) return
    Object.assign(store.settings.activity, fromBag(bag))
    if (bag.swiperImages) store.settings.carousel = tilesOf(bag.swiperImages)
  })

  return { settings, pickBag, isCurrent }
}
