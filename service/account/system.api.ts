/*
 * Serves what concerns the app as a whole: a network check, updates and their file, the release
 * history, the legal pages and a small dictionary. The update check and the file route share
 * PACKAGE, so the path offered to a phone is the one path that can be downloaded. Whether an
 * update is offered at all depends on mode.update.
 */
import type { ReleaseNote, UpdateInfo, UpdateQuery } from '@/store/update/types'
import { Download, get, open } from '../api'
import { daysAgo } from '../core/data'
import { filled, oneOf } from '../core/fields'
import { mode } from '../core/mode'
import { refuse } from '../core/refusal'
import { policyPage } from './policies'

open.get('/api/test/checkNetwork', {}, () => 'ok')

/**
 * Descriptions are handed out as HTML, so the points must be valid markup themselves.
 */
const list = (points: string[]) => `<ol>${points.map(point => `<li>${point}</li>`).join('')}</ol>`

/* The app's versions */

const PACKAGE = 'release/update.apk'

open.get<UpdateQuery>(
  '/sysapi/checkUpdate',
  { fields: { versionId: filled, use: oneOf('ORG'), platform: filled } },
  ({ versionId, platform }, { origin }): UpdateInfo | undefined => {
    // Without an update mode the answer is empty, which means no update.
    if (!mode.update) return
    // The offered version is the asker's own with its last number raised, so it is newer whatever
    // the phone runs: 1.0.9 becomes 1.0.10. Only the mode forced makes it compulsory. IOS gets the
    // service's address instead of the package.
    return {
      versionNum: versionId.replace(/\d+$/, last => String(Number(last) + 1)),
      description: list([
        '收银台支持多种支付方式组合收款',
        '修复部分机型扫码后画面停留的问题',
        '优化会员列表的加载速度',
      ]),
      isForce: mode.update === 'forced',
      downUrl: platform === 'IOS' ? origin : PACKAGE,
    }
  },
)
/** Updates are the only files that are known by a path. */
open.get('/api/file/getFileByPath', { fields: { path: filled } }, ({ path }) =>
  path === PACKAGE
    ? new Download(Buffer.alloc(4_000_000), { 'Content-Type': 'application/vnd.android.package-archive' })
    : refuse('文件不存在', 404, 404),
)

/** Newest first. */
const releases = [
  ['店员管理支持按多个门店、多个岗位筛选', '短信充值后可在后台继续查询到账结果'],
  ['新增自助扫码点单的桌台管理', '订单列表支持按就餐方式筛选', '修复退菜后金额显示不正确的问题'],
  ['积分联盟：会员可授权使用合作平台的积分抵现'],
  ['新增满额抽奖活动'],
  ['新增短视频发券活动，支持推广佣金结算', '券包支持分享海报'],
  ['售卖机支持一键补货与补货记录'],
  ['预约管理支持更换服务人员与修改时间'],
  ['修复少数安卓手机无法打印小票的问题'],
  ['新增企业联盟券，与其他企业互相发券'],
  ['会员详情新增消费分析图表', '会员分组支持自定义颜色'],
  ['新增拼团营销'],
  ['外卖点餐支持按距离设置配送费'],
  ['优化弱网环境下的收款体验'],
  ['支持使用 Apple 账号登录'],
  ['新增数据中心'],
  ['会员卡支持按门店分配'],
  ['支持 NFC 读取实体会员卡'],
  ['商品支持多规格与会员价'],
  ['新增营业时间与休假时间设置'],
  ['支持微信登录'],
  ['新增短信提醒'],
  ['新增计次卡与时限卡'],
  ['岚络会员上线：会员、储值与收银'],
].map((points, at, all): ReleaseNote => ({
  id: String(all.length - at),
  versionNum: at ? `1.0.${all.length - at}` : '1.1.0',
  allowDatetime: daysAgo(5 + at * 16),
  description: list(points),
}))

// Ids and versions count down from the length of the list: the 23 entries have ids 23 to 1, and
// below the top one, 1.1.0, follow 1.0.22 to 1.0.1. A new entry on top leaves the older ids alone,
// but turns the former 1.1.0 into 1.0.23 and moves the older dates back by 16 days.
open.getPage('/sysapi/updateHis/list', {}, () => releases)

// The accepted types must be keys of the policies, as policyPage looks the text up by them.
open.get(
  '/sysapi/goPolicy',
  { fields: { type: oneOf('usage_protocol', 'privacy_policy') } },
  ({ type }) => new Download(policyPage(type), { 'Content-Type': 'text/html; charset=utf-8' }),
)

/* What the back office maintains for everybody */

const dictionary = [
  { type: 'integral_channel', code: 'pay', codeLabel: '消费结账' },
  { type: 'integral_channel', code: 'card-selling', codeLabel: '会员办卡' },
  { type: 'integral_channel', code: 'device_pay', codeLabel: '售卖机消费' },
]
// An unknown type yields an empty list, not a refusal.
get('/api/dictionary/findByType', { fields: { type: filled } }, ({ type }) =>
  dictionary.filter(item => item.type === type),
)

/** No advertisement is booked. */
open.get('/sysapi/queryAdvertmentListOfAppPlatPosition', {}, () => [])
