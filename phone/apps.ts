/*
 * Plays the other apps that the merchant's app hands over to: maps, payment, WeChat and Apple
 * sign-in. A call either leaves a note or puts a question through `ask`, and the words of the
 * answer are then turned into a result or a thrown value. Both payment ways go through one `pay`,
 * which tells the service before it reports back.
 */
import type { Shell } from '@/core/shell'
import { ask } from './layer'
import { note, set, settings } from './settings'

/* The other apps on the phone. */

const NAMES: Record<string, RegExp> = {
  微信: /weixin/,
  百度地图: /baidu/,
  腾讯地图: /qqmap|tencent/,
  高德地图: /amap|autonavi/,
}
const isInstalled = (target: string) => settings.apps.some(app => NAMES[app].test(target))

export const launcher: Shell['launcher'] = {
  isInstalled: async app => isInstalled(app),
  async start(target) {
    const uri = typeof target === 'string' ? target : target.uri
    if (!isInstalled(uri)) throw '没有安装这个应用'
    note('打开应用', decodeURI(uri))
  },
}

/** The money moves between the payment app and the service; the merchant's app only hears how it ended. */
async function pay(title: string, payInfo: string) {
  const { subject, total_amount } = Object.fromEntries(new URLSearchParams(payInfo))
  const answer = await ask(title, ['支付成功', '支付失败', '取消支付'], `${subject} ¥${total_amount}`)
  // Cancelling has no entry here, so it returns below without the service hearing of it.
  const result = { 支付成功: 'paid', 支付失败: 'failed' }[answer]
  if (!result) return answer
  const reply = await fetch('/standin/pay', { method: 'POST', body: JSON.stringify({ payInfo, result }) })
  const { code, message } = await reply.json()
  // The service has the last word: a chosen 支付成功 still ends as 支付失败 when it replies with another
  // code.
  if (code === 200) return answer
  note(title, message)
  return '支付失败'
}

export const alipay: Shell['alipay'] = {
  async pay(order) {
    const answer = await pay('支付宝', order)
    return { resultStatus: { 支付成功: '9000', 支付失败: '4000' }[answer] ?? '6001' }
  },
}

/** An ally opens the invitation in the mini program, which leaves it on the clipboard for the merchant's app. */
function openInvitation(path: string) {
  // `x?shareId=7&tenantId=3` leaves `share?{"shareId":"7","partnerTenantId":"3"}` on the
  // clipboard.
  const { shareId, tenantId: partnerTenantId } = Object.fromEntries(new URLSearchParams(path.split('?')[1]))
  set({ clipboard: `share?${JSON.stringify({ shareId, partnerTenantId })}` })
}

export const wechat: Shell['wechat'] = {
  isInstalled: async () => isInstalled('weixin'),
  async authorize() {
    const person = await ask('微信登录', ['用老板的微信', '用店员的微信', '拒绝'])
    if (person === '拒绝') throw '用户拒绝授权'
    return { code: person }
  },
  async share({ title, path, picture }) {
    note('微信分享', `${title} ${path}`, picture)
    if (path.startsWith('/pagesCoupon/couponShare/')) openInvitation(path)
  },
  async pay({ prepayid }) {
    const answer = await pay('微信支付', String(prepayid))
    if (answer !== '支付成功') throw answer
  },
  openCustomerServiceChat: async ({ url }) => note('微信客服', url),
}

export const apple: Shell['apple'] = {
  async signIn() {
    const answer = await ask('通过 Apple 登录', ['继续', '取消', '登录出错'])
    if (answer !== '继续') throw { code: answer === '取消' ? '1001' : '1000' }
    return { user: 'simulated-apple-id' }
  },
}
