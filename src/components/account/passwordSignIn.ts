import { SECOND, usePolling } from '@/core/polling'
import { setReportUser } from '@/core/report'
import { encryptRsa } from '@/core/rsa'
import { isMobile } from '@/core/validate'
import { useUserStore, type Nonce } from '@/store/user'

interface Credentials {
  tenantName: string
  username: string
  password: string
}

/** Passwords travel encrypted together with a word of the back office, which is renewed while the page is open. */
export function usePasswordSignIn() {
  const user = useUserStore()
  let code: Nonce | undefined
  const renew = () =>
    user.renewNonce().then(
      fresh => void (code = fresh),
      error => console.warn('获取失败:', error),
    )
  void renew()
  usePolling(renew, 240 * SECOND)

  return async ({ tenantName, username, password }: Credentials) => {
    const { nonce, sid } = (code ??= await user.getNonce())
    const encrypted = encryptRsa(`${password}:${nonce}:${Date.now()}`, import.meta.env.PUBKEY)
    const mobileNo = username.replace(/\s/g, '') // phones write it with blanks between its digits
    const account = { tenantName, username: isMobile(mobileNo) ? mobileNo : username }
    const record = await user.loginv2({ ...account, password: encrypted, sid })
    const { id, tenantId, shopId, nickName } = record.userInfo
    setReportUser({ id, tenantId, shopId, nickName })
    return record
  }
}
