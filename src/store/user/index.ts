import { defineStore } from 'pinia'
import { setFlag } from '@/core/flags'
import { get, getList, post, postEnvelope } from '@/core/http'
import { storageSet } from '@/core/storage'
import type { RightId } from '@/enums/rights'
import { useShopStore } from '@/store/shop'
import type { ShopInfo } from '@/store/shop/types'
import { checkRight, type RightRequest } from './rules'
import type { AccountRole, AuthItem, ExperienceAccount, FoundAccount, LoginRecord, RoleOption, UserInfo } from './types'

interface SignIn {
  tenantName: string
  username: string
  password: string
}

export interface Nonce {
  nonce: string
  sid: string
}

/** Who is signed in, under which post, and what that post may do. */
export const useUserStore = defineStore('user', {
  state: () => ({
    user: {} as Partial<UserInfo>,
    role: {} as Partial<AccountRole>,
    roleList: [] as AccountRole[],
    authList: [] as AuthItem[],
    /** "tenant" while working as the enterprise, "shop" while working as a shop. */
    manageType: '',
    /** "1": the right check switches posts without asking. */
    onlyShop: '',
    cacheShop: {} as Partial<ShopInfo>,
    /** The root's post picker. */
    changeRoleColmns: [] as RoleOption[],
    changeRoleShow: false,
  }),
  actions: {
    /** Signs in with the plain password of a demonstration account, or with an SMS code. */
    doLogin: post<SignIn | { tenantName: string; username: string; code: string; type: 'captcha' }, LoginRecord>(
      '/api/transfer/tenantUser/login',
    ),
    doQuickLogin: post<object, LoginRecord>('/api/transfer/tenantUser/quickLogin'),
    /** `sid` comes with the nonce that the password is encrypted with. */
    getNonce: get<void, Nonce>('/sysapi/getNonce'),
    /** The same while nobody waits for it. */
    renewNonce: get<void, Nonce>('/sysapi/getNonce', { quiet: true }),
    loginv2: post<SignIn & { sid: string }, LoginRecord>('/api/transfer/tenantUser/loginv2'),
    modifyUpdateSelfInfo: postEnvelope<{ key: 'nickName' | 'avatar'; value: string }>('/api/tenantUser/updateSelfInfo'),
    modifyUpdateSelfMobileNo: postEnvelope<{ mobileNo: string; code: string; type: '' }>(
      '/api/tenantUser/updateSelfMobileNo',
    ),
    checkNetwork: get('/api/test/checkNetwork', { quiet: true }),
    queryExperienceUserInfo: getList<void, ExperienceAccount>('/sysapi/queryExperienceUserInfo'),
    modifyPassWord: postEnvelope<{ oldPwd: string; newPwd: string }>('/api/modifyPassWordByPwd'),
    modifyPassWordCode: postEnvelope<{ tenantName: string; mobileNo: string; captcha: string; password: string }>(
      '/api/transfer/modifyPasswordByForget',
    ),
    delUser: post('/api/delAccount'),
    queryAccountInfoByMobile: get<{ mobileNo: string }, FoundAccount | undefined>('/api/queryAccountInfoByMobile'),
    queryLoginInfo: get<void, LoginRecord>('/api/queryLoginInfo'),

    setUserInfo(user: Partial<UserInfo>) {
      this.user = user
      storageSet('user.user', user)
    },
    setCurrentRole(role: Partial<AccountRole>) {
      this.role = role
      storageSet('user.role', role)
    },
    setRoleList(roles: AccountRole[]) {
      this.roleList = roles
      storageSet('user.roleList', roles)
    },
    setAuthList(rights: AuthItem[]) {
      this.authList = rights
      storageSet('user.authList', rights)
    },
    setOnlyShop(flag = '') {
      this.onlyShop = flag
      storageSet('user.onlyShop', flag)
    },
    setCacheShop(shop: Partial<ShopInfo>) {
      this.cacheShop = shop
      storageSet('user.cacheShop', shop)
    },
    setManageType(type: string) {
      this.manageType = type
      storageSet('user.manageType', type)
    },
    goChangeRole(options: RoleOption[]) {
      this.changeRoleColmns = options
      this.changeRoleShow = true
    },
    closeChangeRole() {
      this.changeRoleColmns = []
      this.changeRoleShow = false
    },
    /** Whether the current post may use a right. A tap may switch the post on the way, drawing (`checkShow`) never. */
    hasAuth(right: RightId | RightRequest) {
      const request = typeof right === 'object' ? right : { authId: right }
      const { answer, workAs } = checkRight(request, this)
      if (workAs && !request.checkShow) {
        this.workAs(workAs)
        setFlag('refreshPage') // what was asked for under the other post gets no answer
      }
      return answer
    },
    /** The post's token and user id go to work; the post that was signed in with stays the current one. */
    workAs({ userId, shopId = '', token }: AccountRole) {
      this.setManageType(shopId ? 'shop' : 'tenant')
      this.setUserInfo({ ...this.user, id: userId, shopId })
      storageSet('userId', userId)
      storageSet('token', `Bearer ${token}`)
      useShopStore().setShopInfo(shopId ? this.cacheShop : {})
    },
  },
})

/** The enterprise and the shop at work, which most questions name; an owner's `shopId` is empty. */
export function mine() {
  const { tenantId = '', shopId = '' } = useUserStore().user
  return { tenantId, shopId }
}

/** The same for questions in which an owner names no shop at all: an empty `shopId` may find nothing there. */
export function mineOrAll() {
  const { tenantId, shopId } = mine()
  return { tenantId, shopId: shopId || undefined }
}
