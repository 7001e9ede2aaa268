import { defineStore } from 'pinia'
import { get, post } from '@/core/http'
import type { LoginRecord } from '@/store/user/types'
import type { ThirdSignIn, WxCardInfo } from './types'

export const useWechatStore = defineStore('wechat', {
  state: () => ({
    /** The tenant's WeChat membership card as last read; without a `cardId` there is none. */
    wxcard: {} as Partial<WxCardInfo>,
  }),
  actions: {
    doLogin: post<{ tenantName: string; code: string }, ThirdSignIn>('/api/transfer/tenant/wechatLogin'),
    // The user's id is `openId` in one request and `openid` in the other.
    sendBindWechatCode: get<{ tenantName: string; mobileNo: string; openId: string }>(
      '/api/transfer/tenant/sendBindWechatCode',
    ),
    doBindWechatInLogin: post<{ tenantName: string; mobileNo: string; openid: string; captcha: string }, LoginRecord>(
      '/api/transfer/tenant/doBindWechatInLogin',
    ),

    queryCardInfo: get<{ tenantId: string }, { cardInfo?: WxCardInfo }>('/api/tenant/cardInfo', { quiet: true }),
    generateWxCardMiniCode: post<void, { wxcardQrcode: string }>('/api/generateWxCardMiniCode'),
    createWechatCard: post<Omit<WxCardInfo, 'cardId'>, { cardId?: string; message?: string }>(
      '/api/tenant/createWechatCard',
    ),
    modifyWechatCardInfo: post<WxCardInfo, { cardId?: string; message?: string }>('/api/tenant/modifyWechatCardInfo'),
    /** 3 approved, 2 refused, 4 deleted, 5 already put out; any other value is still under review. */
    queryWxcardInfo: get<{ cardId: string }, { status: number }>('/api/tenant/wxcardInfo'),
    uploadImageToWechat: post<object>('/api/tenant/uploadImageToWechat'),
    createQRcode: post<object>('/api/tenant/createQRcode'),
    setWxcard(card: WxCardInfo) {
      this.wxcard = card
    },
  },
})
