import { defineStore, getActivePinia, getStores } from 'pinia'
import { keepWords } from '@/core/flags'
import { get } from '@/core/http'
import { sameId } from '@/core/ids'
import { setReportUser } from '@/core/report'
import { alivePages } from '@/core/router'
import { shell } from '@/core/shell'
import { storageRemove, storageSet, storedText } from '@/core/storage'
import { useBuglyStore } from '@/store/bugly'
import { useShopStore } from '@/store/shop'
import { useTenantStore } from '@/store/tenant'
import type { TenantInfo } from '@/store/tenant/types'
import { useUserStore } from '@/store/user'
import type { LoginRecord } from '@/store/user/types'

/** Something to ask again and again, whatever screen is open, until it is settled. */
interface TimerRequest<Parm extends object = object> {
  timerKey: string
  /** Gets `actionParm` and the `timerKey`, so that it can end its own timer. */
  action: (parm: Parm & { timerKey: string }) => unknown
  /** Milliseconds; the first run comes one period after the call. */
  frequency: number
  /** Runs until the timer ends by itself; without it, it ends by `removeTimer`. */
  times?: number
  actionParm: Parm
}

/** Stores that hold what belongs to the phone. What all others hold belongs to the enterprise that is signed in. */
const LASTING = ['common', 'toast', 'bugly', 'websocket']

const storesBut = (...ids: string[]) => [...getStores(getActivePinia()!)].filter(({ $id }) => !ids.includes($id))

/**
 * Takes down what screens have handed each other, through the stores or by a word, and answers how to put it back: a bill
 * that waits beneath a notification keeps its goods and its member, whoever pays above it, and the post it was begun under.
 * False when nobody can go back to that post: nothing is put back then, for it would be paid under another one.
 */
export function shelveHandOvers() {
  const others = () => storesBut(...LASTING, 'user', 'shop', 'tenant')
  const leaveWords = keepWords()
  const user = useUserStore()
  const shop = useShopStore()
  const { role } = user
  const { id } = user.user
  const { info } = shop
  const shelved = new Map(others().map(store => [store.$id, { ...store.$state }]))
  return () => {
    if (id && !sameId(id, user.user.id)) {
      const post = user.roleList.find(({ userId }) => sameId(userId, id))
      if (!post?.token) {
        for (const store of others()) store.$reset()
        return false
      }
      user.workAs(post)
      user.setCurrentRole(role)
      shop.setShopInfo(info)
    }
    leaveWords()
    for (const store of others()) {
      const state = shelved.get(store.$id)
      if (state) store.$patch(now => void Object.assign(now, state))
      else store.$reset()
    }
    return true
  }
}

/** A card draft, chosen members, the words of one screen for another: none of it may reach the next enterprise. */
function forgetEnterprise() {
  for (const store of storesBut(...LASTING)) store.$reset()
  sessionStorage.clear()
  storageRemove('exportEmail')
}

export const useCommonStore = defineStore('common', {
  state: () => ({
    /** The router's own list: names of the screens kept alive. */
    alivePages,
    /** Pixels. */
    bottomSafeHeight: 0,
    statusBarHeight: Number(storedText('statusBarHeight')) || 20,
    /** The shell has reported, or there is none to wait for. */
    isReady: false,
    /** True while the on-screen keyboard shrinks the window: screens hide their bottom buttons. */
    hidBottomButton: false,
    /** The tenant's base URL. */
    realmName: '',
    /** "1" once the root screen stands: a page that lost its state has nothing here when the phone resumes. */
    checkDataLose: '',
    /** Push notifications are ready. */
    jgInit: false,
    timers: [] as { id: string; handle: number }[],
  }),
  actions: {
    /** `type` "update_pwd" is for a forgotten password, none for a sign-in or a new number. */
    sendVerificationCode: get<{ mobileNo: string; tenantName?: string; tenantId?: string; type?: 'update_pwd' }>(
      '/api/transfer/sendVerificationCode',
    ),
    /** "SUCCESS", "FAIL", or anything else while nobody knows. */
    queryOrderSettleState: get<{ outTradeNo: string }, { tradeState?: string } | undefined>(
      '/sysapi/queryOrderSettleState',
      { quiet: true },
    ),
    stGoodsAmount: get<{ tenantId: string; shopId?: string }, { allCount: number } | undefined>(
      '/api/goodsv3/stGoodsAmount',
    ),

    setRealmName(url: string) {
      this.realmName = url
      storageSet('realmName', url)
    },
    setReady(ready: boolean) {
      this.isReady = ready
    },
    setAlivePages(names: string[]) {
      this.alivePages = names
    },
    setDataLose(mark: string) {
      this.checkDataLose = mark
    },
    setStatusBarHeight(height: number) {
      this.statusBarHeight = height
      storageSet('statusBarHeight', height)
    },
    setBottomSafeHeight(height: number) {
      this.bottomSafeHeight = height
      storageSet('bottomSafeHeight', height)
    },

    /** Opens a session, or refreshes it: without a token or base URL the stored ones stay. */
    initLoginData(record: LoginRecord) {
      if (!sameId(record.tenant.id, useTenantStore().info.id)) forgetEnterprise()
      storageSet('tenantId', record.tenant.id)
      if (record.realmName) this.setRealmName(record.realmName)
      if (record.token) storageSet('token', `Bearer ${record.token}`)
      storageSet('userId', record.userInfo.id)

      const user = useUserStore()
      user.setOnlyShop(record.onlyShop)
      user.setUserInfo(record.userInfo)
      user.setAuthList(record.authList)
      user.setCurrentRole(record.currentRole)
      user.setRoleList(record.accountRoles)
      user.setCacheShop(record.cacheShop ?? {})
      user.setManageType(record.shop?.id ? 'shop' : 'tenant')
      useTenantStore().setTenantInfo(record.tenant)
      useShopStore().setShopInfo(record.shop ?? {})
      void useBuglyStore().init(record.userInfo.id)
    },

    /** Ends the session on this device. It opens nothing: the caller replaces the screen by `/login`. */
    clearDataAndGoLogin() {
      shell.push?.deleteAlias(1).catch(() => {})
      setReportUser(null)
      for (const key of ['token', 'tenantId', 'userId', 'isExperience']) storageRemove(key)
      const user = useUserStore()
      user.setUserInfo({})
      user.setAuthList([])
      user.setRoleList([])
      user.setCurrentRole({})
      useShopStore().setShopInfo({})
      useTenantStore().setTenantInfo({} as TenantInfo)
    },

    addTimer<Parm extends object>({ timerKey, action, frequency, times, actionParm }: TimerRequest<Parm>) {
      let runs = 0
      const handle = window.setInterval(() => {
        void Promise.resolve(action({ ...actionParm, timerKey })).catch(() => {}) // asked again at the next run
        if (++runs === times) this.removeTimer(timerKey)
      }, frequency)
      this.timers.push({ id: timerKey, handle })
    },
    removeTimer(timerKey: string) {
      const index = this.timers.findIndex(({ id }) => id === timerKey)
      if (index >= 0) clearInterval(this.timers.splice(index, 1)[0].handle)
    },
  },
})
