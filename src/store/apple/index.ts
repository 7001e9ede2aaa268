import { defineStore } from 'pinia'
import { get, post } from '@/core/http'
import type { LoginRecord } from '@/store/user/types'
import type { ThirdSignIn } from '@/store/wechat/types'

interface AppleIdentity {
  tenantName: string
  appleId: string
  /** Apple's proof of who signed in, where the phone gives one. */
  identityToken?: string
}

export const useAppleStore = defineStore('apple', {
  actions: {
    doLogin: post<AppleIdentity, ThirdSignIn>('/api/transfer/tenant/appleLogin'),
    sendBindAppleCode: get<{ tenantName: string; mobileNo: string; appleId: string }>(
      '/api/transfer/tenant/sendBindAppleCode',
    ),
    doBindAppleInLogin: post<AppleIdentity & { mobileNo: string; captcha: string }, LoginRecord>(
      '/api/transfer/tenant/doBindAppleInLogin',
    ),
  },
})
