/*
 * Defines the tree of rights and derives from it what a post can hold. rightTree cuts the tree
 * down to one kind of post, flat turns a tree into a list, and rightIds combines the two for
 * administrators, new shop managers and the filtering of grants. allRights is the uncut list,
 * built once on loading, in which permission checks and the login record look up who can use a
 * right.
 */
import { RIGHTS, type RightId } from '@/enums/rights'
import type { AuthTreeItem } from '@/store/position/types'

type Kind = 'shop' | 'enterprise'

interface Right extends AuthTreeItem {
  /** The only kind of post that can use it; absent: both. */
  only?: Kind
  children?: Right[]
}

/**
 * The name comes from RIGHTS by id, so the tree itself states only descriptions, limits and
 * children.
 */
const right = (id: RightId, description: string, rest: Partial<Right> = {}): Right => ({
  id,
  authName: RIGHTS[id],
  description,
  ...rest,
})
/**
 * Without as const the value would widen to string and no longer fit Kind.
 */
const SHOP = { only: 'shop' } as const
const ENTERPRISE = { only: 'enterprise' } as const

/** Every right that a screen asks for, grouped as the post editor shows them. */
const rights = [
  right('1000', '收款、订单处理与扫码', {
    children: [
      right('1004', '开单、加单、结账与清台', SHOP),
      right('1007', '不选商品，直接输入金额收款', SHOP),
      right('1005', '撤销已支付的订单'),
      right('1006', '对已支付的订单退货或退菜'),
      right('9901', '扫描会员码、优惠券码与设备码'),
    ],
  }),
  right('2000', '会员资料与会员卡办理', {
    children: [
      right('2002', '登记新的会员'),
      right('2004', '修改会员资料与分组'),
      right('2007', '手动增加或扣减会员积分'),
      right('1008', '为会员开启扫脸支付'),
      right('1002', '为会员办理储值卡、计次卡与时限卡'),
      right('1003', '核销会员的计次卡与时限卡', SHOP),
      right('2005', '停卡、恢复与删除会员持有的卡'),
    ],
  }),
  right('3000', '会员权益与营销活动', {
    children: [
      right('3010', '查看在售的会员卡', {
        children: [
          right('3011', '创建新的会员卡'),
          right('3012', '修改会员卡与停售、开售'),
          right('3013', '删除不再使用的会员卡'),
        ],
      }),
      right('3020', '设置积分的获取与抵扣规则', ENTERPRISE),
      right('3030', '创建与发放优惠券'),
      right('3040', '多种优惠券自由组合', {
        children: [right('3041', '创建与分享券包'), right('3042', '查看购券订单与审核退款')],
      }),
      right('3050', '设置等级与升级规则', ENTERPRISE),
      right('3060', '越分享越增值的优惠券'),
      right('3070', '与其他企业互相发券', ENTERPRISE),
      right('3080', '短视频发券活动'),
      right('3090', '创建拼团商品与处理拼团订单'),
      right('3300', '消费满额即可抽奖', SHOP),
    ],
  }),
  right('3001', '外卖与自助扫码点单', {
    children: [
      right('3100', '查看进行中的外卖订单', {
        children: [
          right('3101', '配送范围、配送费与打印机', SHOP),
          right('3102', '接单、出餐与退单'),
          right('3103', '查看与回复顾客的评论'),
          right('3104', '外卖的营业数据'),
        ],
      }),
      right('3200', '查看进行中的扫码订单', {
        children: [
          right('3201', '点单方式、通知与打印机', SHOP),
          right('3202', '接单、出餐与退菜'),
          right('3203', '维护区域与桌台', SHOP),
        ],
      }),
    ],
  }),
  right('4000', '门店、人员与商品', {
    children: [
      right('4002', '修改企业信息，创建与修改门店'),
      right('4003', '设置门店的营业与休假时间', SHOP),
      right('4004', '创建岗位与分配权限'),
      right('4005', '添加、调动与删除店员'),
      right('4006', '创建、上架与修改商品'),
      right('4008', '短信充值与提醒设置', ENTERPRISE),
      right('4020', '无纸化在线预约', {
        children: [
          right('4021', '设置可预约的服务与时间', SHOP),
          right('4022', '处理门店的全部预约'),
          right('4023', '处理分配给自己的预约'),
        ],
      }),
      right('4900', '创建微信会员卡', ENTERPRISE),
    ],
  }),
  right('4009', '查看经营流水与各类报表'),
  right('10001', '查看设备与销售情况', {
    children: [
      right('10002', '添加新的售卖机'),
      right('10003', '修改名称、门店与地址'),
      right('10004', '查看售卖机的订单'),
      right('10005', '设置货道里的商品'),
      right('10006', '温度过高时停止售卖'),
      right('10007', '调节灯带的颜色与时间'),
      right('10008', '调节柜内温度'),
      right('10009', '为货道补充商品'),
      right('10010', '查看历次补货'),
    ],
  }),
]

/**
 * An empty shopId counts like an absent one: both mean a post of the enterprise.
 */
const kindOf = (shopId?: string): Kind => (shopId ? 'shop' : 'enterprise')

/** What a post of this shop, or of the enterprise, can be granted. */
export function rightTree(shopId?: string, level = rights): AuthTreeItem[] {
  // A right that is filtered out takes its whole subtree with it, while a group stays even if some
  // children go. For the enterprise, 3200 keeps only 3202, since 3201 and 3203 are for shops. A
  // leaf gets no children key at all, which is how stationInfo tells leaves from groups. The limit
  // in only is not passed on.
  return level
    .filter(({ only }) => !only || only === kindOf(shopId))
    .map(({ id, authName, description, children }) => ({
      id,
      authName,
      description,
      ...(children && { children: rightTree(shopId, children) }),
    }))
}

/**
 * Lists each parent directly before its descendants: 3040 with its children becomes 3040, 3041,
 * 3042. The empty list for a leaf ends the recursion.
 */
export const flat = <Item extends AuthTreeItem>(level: Item[]): Item[] =>
  level.flatMap(item => [item, ...flat((item.children ?? []) as Item[])])

/**
 * Group ids such as 1000 are included, for a group is a right of its own. The list is worked out
 * on each call.
 */
export const rightIds = (shopId?: string) => flat(rightTree(shopId)).map(({ id }) => id)

/**
 * Not limited to a kind of post, and the items still carry only, which rightTree would drop.
 */
export const allRights = flat(rights)
