import { defineStore } from 'pinia'
import { get, getEnvelope, getList, post, postId } from '@/core/http'
import { storageSet } from '@/core/storage'
import type { ShopOpenTime } from '@/store/businessHours/types'
import type { OfShop } from '@/store/reportForms/types'
import type { AccountRole, LoginRecord } from '@/store/user/types'
import type { OpenPayMode, ShopForm, ShopInfo, SignUp } from './types'

/** The shop of the current post; an empty record in a post of the enterprise. */
export const useShopStore = defineStore('shop', {
  state: () => ({
    info: {} as Partial<ShopInfo>,
    /** Chosen on the shop picker. */
    shopIds: [] as string[],
  }),
  actions: {
    queryShopList: getList<void, ShopInfo>('/api/queryShopList'),
    queryShopListData: getList<void, ShopInfo>('/api/queryShopListData'),
    applyOpenRegTrialTenant: post<SignUp, LoginRecord>('/sysapi/applyOpenRegTrialTenant'),
    queryAccountRoleList: getList<void, AccountRole>('/api/queryAccountRoleList'),
    /** Either of the two names the post. */
    changeLoginRole: get<{ userId?: string; roleId?: string }, LoginRecord>('/api/changeLoginRole'),
    /** Without an `id` a shop is created. */
    addShopInfo: post<ShopForm>('/api/addShopInfo'),
    /** Answers the current shop with its two codes. */
    generateWxMiniCode: post<void, ShopInfo>('/api/generateWxMiniCode'),
    queryTenantPayOpend: getList<
      { tenantId: string; shopId: string; excludeTypes?: string[]; lineMode?: boolean },
      OpenPayMode
    >('/api/queryTenantPayOpend'),
    queryMyShopInfo: get<void, ShopInfo>('/api/queryMyShopInfo'),
    queryShopOpenTime: getEnvelope<OfShop, ShopOpenTime>('/api/queryShopOpenTime'),
    /** Confirms a sign-in that another device offers as a QR code. */
    qrConfirm: postId('/sysapi/qrConfirm/'),
    appLogout: post('/sysapi/appLogout'),

    setShopInfo(info: Partial<ShopInfo>) {
      this.info = info
      storageSet('shop.info', info)
    },
    setShopIds(ids: string[] = []) {
      this.shopIds = ids
    },
  },
})
