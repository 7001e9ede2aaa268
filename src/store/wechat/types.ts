import type { LoginRecord } from '@/store/user/types'

/** The answer to a WeChat or Apple sign-in: a session only when `isExist` is the text "true". */
export interface ThirdSignIn extends LoginRecord {
  isExist: string
  /** The WeChat user, when no account is bound yet. */
  openid?: string
}

/** The tenant's WeChat membership card. */
export interface WxCardInfo {
  tenantId: string
  /** Present once the card was created. */
  cardId?: string
  brandName: string
  title: string
  /** WeChat's copy of a picture, and the service's own, which screens show. */
  logoUrl: string
  logoOssUrl: string
  bgUrl: string
  bgOssUrl: string
  notice: string
  description: string
  servicePhone: string
  prerogative: string
}
