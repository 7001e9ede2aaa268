import { router } from '@/core/router'
import { storageSet } from '@/core/storage'
import { useCommonStore } from '@/store/common'
import type { LoginRecord } from '@/store/user/types'
import { setJPushAlias } from './index'

/** Every way of signing in ends here. `tenantName` is what the sign-in page will propose next time. */
export function completeSignIn(record: LoginRecord, tenantName: string) {
  useCommonStore().initLoginData(record)
  storageSet('tenantName', tenantName)
  storageSet('checkAgree', '1')
  setJPushAlias(record.userInfo)
  return router.replace('/home')
}
