/*
 * Offers the requests for signing in with Apple as store actions, without any state. Each sends
 * the same tenant name and Apple id; binding adds a mobile number and its captcha, and is typed to
 * answer a login record.
 */
import { defineStore } from 'pinia'
import { get, post } from '@/core/http'
import type { LoginRecord } from '@/store/user/types'
import type { ThirdSignIn } from '@/store/wechat/types'

interface AppleIdentity {
  tenantName: string
  appleId: string
}

export const useAppleStore = defineStore('apple', {
  actions: {
    /** `identityToken` is Apple's proof of who signed in, where the phone gives one. */
    doLogin: post<AppleIdentity & { identityToken?: string }, ThirdSignIn>('/api/transfer/tenant/appleLogin'),
    sendBindAppleCode: get<AppleIdentity & { mobileNo: string }>('/api/transfer/tenant/sendBindAppleCode'),
    doBindAppleInLogin: post<AppleIdentity & { mobileNo: string; captcha: string }, LoginRecord>(
      '/api/transfer/tenant/doBindAppleInLogin',
    ),
  },
})
