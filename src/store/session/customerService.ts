import { confirm } from '@/core/confirm'
import { shell } from '@/core/shell'
import { toast } from '@/store/toast'

const { MAKER_CORP_ID: corpId, MAKER_CHAT_URL: url } = import.meta.env

/** Opens the maker's customer-service chat in WeChat; without WeChat's part of the phone a tap does nothing. */
export async function openCustomerService() {
  await shell.wechat
    ?.openCustomerServiceChat({ corpId, url })
    .catch(error => toast.fail(String(error?.message ?? error)))
}

export async function askForCustomerService() {
  const question = '即将离开应用前往微信和客服对话，是否继续？'
  if (shell.wechat && (await confirm(question, { title: '提示' }))) await openCustomerService()
}
