/*
 * Describes the desk page's controls as data, grouped under the headings that are the keys of
 * `controls`. A control either names a setting that its choice or typed text stands for, or
 * carries a `run` that acts on the phone. Settings of the phone and of the service share one set
 * of keys, so an entry doesn't say which side it changes.
 */
import type { mode } from '../service/core/mode'
import type { Phone } from './bridge'
import type { Settings } from './settings'

/** What can be set: on the phone, and on the stand-in service, which feigns it. */
export type Values = Settings & typeof mode

/** One line of the desk page. */
export interface Control {
  label: string
  /**
   * The key is checked against both sides, but `choices` holds `unknown`, so the compiler won't
   * notice a value of the wrong type. The delay needs the number 1000, for instance, while a
   * position is text such as `39.915,116.404`.
   */
  setting?: keyof Values
  /** The words on the desk and what each stands for. */
  choices?: Record<string, unknown>
  /** What may be typed in. */
  field?: string
  /**
   * `text` is what was typed and `choice` what was picked; a control without `field` or `choices`
   * has use for `phone` alone.
   */
  run?(given: { phone: Phone; text: string; choice: string }): unknown
}

export const controls: Record<string, Control[]> = {
  设备: [
    { label: '系统', setting: 'platform', choices: { Android: 'Android', iOS: 'iOS' } },
    { label: '主题', setting: 'theme', choices: { 默认: 'default', 深色: 'dark' } },
    { label: '定位', setting: 'position', choices: { 北京: '39.915,116.404', 杭州: '30.274,120.155', 失败: '' } },
    {
      label: '已装应用',
      setting: 'apps',
      choices: { 微信: '微信', 百度: '百度地图', 腾讯: '腾讯地图', 高德: '高德地图' },
    },
    { label: '剪贴板', setting: 'clipboard', field: '一段文字' },
    { label: '忘记已给的权限', run: ({ phone }) => phone.set({ permissions: {} }) },
  ],
  网络与服务: [
    { label: '网络', setting: 'network', choices: { 已连接: 'wifi', 断开: 'none' } },
    { label: '服务延迟', setting: 'delay', choices: { 无: 0, '1 秒': 1000, '5 秒': 5000 } },
    { label: '服务维护', setting: 'maintenance', choices: { 否: false, 是: true } },
    { label: '列表', setting: 'empty', choices: { 有数据: false, 为空: true } },
    { label: '空值与数字', setting: 'foreign', choices: { 照常: false, '写成 null 与文字': true } },
    { label: '新版本', setting: 'update', choices: { 无: '', 可选: 'optional', 强制: 'forced' } },
    { label: '使接口出错', setting: 'fail', field: '地址的开头，如 /api/addMember' },
    { label: '查看最新的验证码', run: ({ phone }) => phone.readSms() },
  ],
  '扫码与 NFC': [
    { label: '扫码', field: '码的内容', run: ({ phone, text }) => phone.scan(text) },
    { label: 'NFC', setting: 'nfc', choices: { 打开: '', 关闭: 'NFC_DISABLED', 没有: 'NO_NFC' } },
    { label: '刷卡', field: '04a1b2c3', run: ({ phone, text }) => phone.tag(text || '04a1b2c3') },
  ],
  通知与链接: [
    {
      label: '通知',
      choices: {
        服务提醒: 'serviceReminder',
        预约: 'bookService',
        扫码点单: 'scanCodeOrder',
        申请退单: 'refScanCodeOrder',
        取消点单: 'cancelScanCodeOrder',
      },
      field: '订单编号',
      // The picked choice becomes the notification's type and the typed order number its id.
      run: ({ phone, text, choice }) => phone.notify(choice, text),
    },
    { label: '打开链接 /hx', run: ({ phone }) => phone.link('/hx') },
  ],
}
