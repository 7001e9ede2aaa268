/*
 * Seeds the enterprises that can be tried out: one small business for each trade and a larger
 * demonstration with three shops, several posts and a staff. The lists at the top are also
 * exported, so that other code signs in or looks up by the same names. In each enterprise the
 * order is fixed by what depends on what: founding gives the tenant and the owner's account, a
 * shop needs the tenant's id, and placing somebody needs the shop's post.
 */
import type { ShopInfo } from '@/store/shop/types'
import type { TenantInfo } from '@/store/tenant/types'
import type { ExperienceAccount } from '@/store/user/types'
import { add, daysAgo, seed } from '../core/data'
import { draw } from '../files'
import { accounts, foundEnterprise, hashed, openShop, place, posts, tenants, type Post } from './people'
import { rightIds } from './rights'

/** The business that shows everything, and how its owner signs in. */
export const demonstration = { tenantName: '岚络体验店', mobileNo: '13800138000', password: 'abc123' }

/** One business of each trade, to be tried without an account. Each has a single shop. */
export const trials: ExperienceAccount[] = [
  { tenantName: '岚络餐饮体验店', username: 'canyin', password: 'abc123', icon: 'catering' },
  { tenantName: '岚络健身体验店', username: 'jianshen', password: 'abc123', icon: 'industry_fitness_club' },
  { tenantName: '岚络美发体验店', username: 'meifa', password: 'abc123', icon: 'industry_hair' },
  { tenantName: '岚络养生体验店', username: 'yangsheng', password: 'abc123', icon: 'industry_massage' },
]

/**
 * Laid over the founded tenant by `seedDemonstration`. The trial businesses do not get it.
 */
const ENTERPRISE: Partial<TenantInfo> = {
  introduce:
    '岚络体验店为顾客提供美食、美发与健身一站式的会员服务：一张会员卡，三家门店通用；储值有礼，积分抵现，生日当天更有专属好礼相送。',
  contact: '010-65058888；13800138000',
  address: '国贸商城',
  addressDetail: '北京市朝阳区建国门外大街1号',
  houseNumber: '北区地下一层',
  longitude: '116.4583620',
  latitude: '39.9091320',
}
/**
 * Also the pattern for the trial shops, which take its address and contact but replace name and
 * director.
 */
const GUOMAO: Partial<ShopInfo> = {
  shopName: '国贸店',
  shopDirector: '王小美',
  contact: '010-65058888',
  address: '国贸商城',
  addressDetail: '北京市朝阳区建国门外大街1号',
  houseNumber: '北区地下一层126号',
  longitude: '116.4583620',
  latitude: '39.9091320',
}
/**
 * The contact is the number that this director gets as the fifth of the staff, so a change in that
 * list's order parts the two.
 */
const WANGJING: Partial<ShopInfo> = {
  shopName: '望京SOHO旗舰概念体验中心店',
  shopDirector: '诺敏·巴雅尔图其木格',
  contact: '13800138005',
  address: '望京SOHO塔1',
  addressDetail: '北京市朝阳区望京街道阜通东大街与阜安西路交叉路口向西约100米路北',
  longitude: '116.4809610',
  latitude: '39.9964720',
}
/** Closed, and never placed on the map. */
const WUDAOKOU: Partial<ShopInfo> = {
  shopName: '五道口店',
  shopDirector: '赵强',
  contact: '010-6250777',
  status: 'del',
}

/**
 * Shared by the cashier posts of both open shops, so a change here reaches both.
 */
const CASHIER = ['1000', '1004', '1007', '9901', '2000', '2002', '1002', '1003', '4000', '4020', '4022', '4023']

seed(tenants, () => {
  // Hashed once and shared by the owners and staff seeded here, so the trials' own passwords must
  // stay the same as the demonstration's.
  const password = hashed(demonstration.password)
  // The place in the list supplies the last digit, 1 to 4. A tenth trial would make the number a
  // digit too long.
  trials.forEach((trial, at) => seedTrial(trial, `1390013900${at + 1}`, password))
  seedDemonstration(password)
})

/** The manager's post of a shop that is no longer new. */
function seedShop(tenantId: string, { shopName = '', ...rest }: Partial<ShopInfo>) {
  const shopLogo = draw(shopName.slice(0, 2))
  // `rest` comes last so that it wins: the closed shop's 'del' replaces 'normal' here.
  return openShop({ tenantId, shopName, shopLogo, status: 'normal', createdDate: daysAgo(300), ...rest }).post
}

function seedTrial({ tenantName, username: loginName }: ExperienceAccount, mobileNo: string, password: string) {
  // Cuts the trade out of the name: 岚络餐饮体验店 gives 餐饮. A trial's name must therefore keep two
  // characters in front of the trade and two for it.
  const trade = tenantName.slice(2, 4)
  const owner = { loginName, mobileNo, nickName: `${trade}店主`, password }
  const { tenant, account } = foundEnterprise(tenantName, owner)
  Object.assign(tenant, { logo: draw(trade), coverImg: draw(tenantName), contact: mobileNo, createdDate: daysAgo(300) })
  place(account, seedShop(tenant.id, { ...GUOMAO, shopName: `${trade}体验店`, shopDirector: owner.nickName }))
}

function seedDemonstration(password: string) {
  const { tenantName, mobileNo } = demonstration
  const owner = { mobileNo, nickName: '林晓岚', avatar: draw('晓岚'), password }
  const { tenant, account } = foundEnterprise(tenantName, owner)
  Object.assign(tenant, ENTERPRISE, { logo: draw('岚络'), coverImg: draw('岚络体验'), createdDate: daysAgo(400) })

  const tenantId = tenant.id
  const addPost = (roleName: string, shopId: string, auth: string[]) => add(posts, { tenantId, shopId, roleName, auth })
  // Finance and operations are given no shop id, while the cashiers and the trainee belong to one
  // shop.
  const finance = addPost('财务', '', ['4000', '4008', '4009'])
  const operations = addPost('区域运营与培训主管', '', rightIds())
  const guomao = seedShop(tenantId, GUOMAO)
  const wangjing = seedShop(tenantId, WANGJING)
  const wudaokou = seedShop(tenantId, WUDAOKOU)
  const guomaoCashier = addPost('收银员', guomao.shopId, CASHIER)
  const wangjingCashier = addPost('收银员', wangjing.shopId, CASHIER)
  addPost('实习生', guomao.shopId, [])
  // The owner works in both open shops but not in the closed one.
  place(account, guomao)
  place(account, wangjing)

  // Each name with the post that person gets. The position in the list also decides the mobile
  // number and whether there is an avatar, so new people belong at the end.
  const staff: [string, Post][] = [
    ['陈思远', finance],
    ['欧阳慕容·阿依古丽', operations],
    ['王小美', guomao],
    ['李雷', guomaoCashier],
    ['诺敏·巴雅尔图其木格', wangjing],
    ['韩梅梅', guomaoCashier],
    ['周建国', guomaoCashier],
    ['吴桐', wangjingCashier],
    ['郑爽朗', wangjingCashier],
    ['孙悦', wangjingCashier],
    ['赵强', wudaokou],
  ]
  staff.forEach(([nickName, post], at) => {
    // Positions 0, 3, 6 and 9 go without an avatar, so both cases can be seen.
    const avatar = at % 3 ? draw(nickName.slice(0, 1)) : undefined
    // Numbers run on from the owner's, which ends in 000: the first of the staff gets 001 and the
    // eleventh 011, so none meets the owner's.
    place(add(accounts, { tenantId, mobileNo: String(13800138001 + at), nickName, avatar, password }), post)
  })
}
