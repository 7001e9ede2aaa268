import { defineStore } from 'pinia'
import { get, getPage, post } from '@/core/http'
import { storageSet } from '@/core/storage'
import type { MerchantActivity, TenantInfo } from './types'

/** The enterprise that the session belongs to. */
export const useTenantStore = defineStore('tenant', {
  state: () => ({ info: {} as TenantInfo }),
  actions: {
    queryTenantInfo: get<{ tenantId: string }, TenantInfo>('/sysapi/queryTenantInfo'),
    editTenant: post<TenantInfo>('/api/editTenant'),
    merchantRecommendList: getPage<{ tenantId: string }, MerchantActivity>('/api/merchantRecommendList'),

    setTenantInfo(info: TenantInfo) {
      this.info = info
      storageSet('tenant.info', info)
    },
  },
})
