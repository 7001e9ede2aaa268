/*
 * Fills the service with members, levels, groups, point schemes, partners and reminders. Values
 * are computed from each member's place in the list, so a start gives the same mix of names,
 * points and gaps, with dates relative to today. Members come first for each enterprise, because
 * groups, partners and reminders pick from them. The demonstration enterprise gets the full roster
 * and is the only one with partners and reminders.
 */
import { DAY, formatDate } from '@/core/date'
import type { ServiceReminder } from '@/store/reminder/types'
import { partnerAccounts, partnerMembers } from '../account/partners'
import { shops, tenantNamed, tenants } from '../account/people'
import { demonstration } from '../account/people.seed'
import { add, daysAgo, newId, ofTenant, seed } from '../core/data'
import { draw } from '../files'
import { groups } from './groups'
import { levels, levelSettings } from './levels'
import { enrol, members } from './members'
import { firstScheme, schemes } from './points'
import { reminders } from './reminders'

/** Enough for several pages of the roster and most letters. An empty name is a member who never gave one. */
const NAMES = (
  '安思琪 白雪 包文斌 蔡晓敏 陈晓东 陈美玲 程诺 邓紫涵 丁一 董书瑶 杜若 范思远 方圆 冯巧玲 高敏 郭靖宇 韩冬梅 何以宁 洪文博 胡歆瑶 ' +
  '黄晓月 贾宝珍 江疏影 姜文静 蒋欣然 康乐 孔令晖 赖春燕 李雷雷 李清芳 梁山 林代玉 刘诗雨 柳青 卢照明 马思远 孟晓冬 倪小匡 欧阳远 潘金凤 ' +
  '彭宇 齐悦 秦可欣 任盈 沈佳怡 史湘君 宋词 苏小曼 孙俪华 唐婉清 王雨嫣 温庭玉 吴承志 谢道宁 徐志明 许诺 杨过海 叶文 尹志刚 余秋霞 袁湘 ' +
  '张敏 张伟 赵明月 郑成 钟灵秀 周芷晴 朱茵茵'
).split(' ')

/** What a roster row must cope with. */
const ODD_NAMES = [
  '',
  '诺敏·巴雅尔图其木格·阿拉坦琪琪格',
  'Alexandria Wolfeschlegelsteinhausen',
  '3号桌的老客人',
  '❤小仙女',
  '欧阳慕容·阿依古丽',
  '',
]

const SHOP_MEMBERS = 9 // every ninth belongs to one shop

function seedMembers(tenantId: string, names: string[]) {
  const tenant = tenants.find(({ id }) => id === tenantId)!
  // Takes the enterprise's second shop. Places 8, 17, 26 and so on belong to it; with only one
  // shop they would belong to none.
  const [, shop] = shops.filter(ofTenant(tenantId))
  // The member at place 7 has her birthday today, in 1992. Of the others every fourth has none,
  // and the days stop at 28 so that the date exists in any month.
  names.forEach((memberName, at) => {
    // Spreads the balances over 0 to 2599: place 18 has 2466 and place 19 wraps round to 3. What
    // she ever earned is at least as much, growing by 40 with each place, so that the levels fill
    // up.
    const integral = (at * 137) % 2600
    enrol(
      { tenant, shop: at % SHOP_MEMBERS === 8 ? shop : undefined },
      {
        memberName,
        mobileNo: String(13700001000 + at * 1237),
        avatar: at % 3 && memberName ? draw([...memberName][0]) : '',
        sex: (['female', 'male', ''] as const)[at % 3],
        birthday:
          at === 7
            ? formatDate(new Date().setFullYear(1992), 'yyyy年MM月dd日')
            : at % 4
              ? formatDate(new Date(1970 + (at % 35), at % 12, 1 + (at % 28)), 'yyyy年MM月dd日')
              : '',
        integral,
        earned: integral + at * 40,
        createdDate: daysAgo(360 - at * 4),
      },
    )
  })
}

/** As their medals look. */
const LEVELS = [
  ['普通会员', 0, 0, 1, 0],
  ['铜卡会员', 500, 1000, 1.2, 9.8],
  ['银卡会员', 1500, 5000, 1.5, 9.5],
  ['至尊金卡终身荣誉会员', 4000, 20_000, 2, 8.8],
] as const

function seedLevels(tenantId: string) {
  add(levelSettings, { tenantId, openState: true, autoIssue: true, upgradeBy: 'total_integral' })
  // The entries of LEVELS are read by position, so their order must match these names.
  for (const [vName, totalIntegral, consumeMoney, integralScale, shoppingDiscount] of LEVELS)
    add(levels, { tenantId, vName, totalIntegral, consumeMoney, integralScale, shoppingDiscount })
}

function seedGroups(tenantId: string) {
  const ids = members.filter(ofTenant(tenantId)).map(({ id }) => id)
  // Starts with the first member, so no step gives an empty group: with twelve members a step of
  // 17 still picks one. Members can be in several groups, and the first is in all three filled
  // ones.
  const every = (step: number) => ids.filter((_, at) => at % step === 0)
  add(groups, { tenantId, labelName: '熟客', members: every(4) })
  add(groups, { tenantId, labelName: '对花生与海鲜严重过敏请务必提醒后厨', members: every(17) })
  add(groups, { tenantId, labelName: '学生', members: every(9) })
  add(groups, { tenantId, labelName: '还没有人', members: [] })
}

/** Members of a neighbouring enterprise. The first is a member here too. */
function seedPartners(tenantId: string) {
  // The first one borrows the phone number of an existing member, which makes her known on both
  // sides. That lookup needs the roster to be seeded already.
  const neighbours = [
    ['安思琪', members.find(ofTenant(tenantId))!.mobileNo],
    ['乔安娜', '13600138000'],
    ['阿卜杜热西提·买买提依明', '13600138001'],
    ['', '13600008888'],
  ]
  neighbours.forEach(([memberName, mobileNo], at) =>
    partnerMembers.push({
      tenantId,
      memberCompanyId: newId(),
      memberId: newId(),
      dodeMemberId: newId(),
      memberName,
      mobileNo,
      avatar: memberName && draw(memberName[0]),
      lastConsumeTime: daysAgo(3 + at * 20),
      canuseWFCard: 0,
    }),
  )
}

/** A point for each yuan, and a yuan for each hundred points. */
const POINTS = {
  consumptionUseSwitch: true,
  useChannel: 'pay,card-selling',
  deductPlans: [{ offsetMoney: 1, consumeIntegral: 100 }],
  maxDeductMoney: 50,
  maxDeductRatio: 30,
  integralExplain: '消费1元得1积分，100积分抵1元；每笔最多抵扣50元，且不超过消费金额的30%。',
}

const EVERY_MONDAY = { repeat: true, repeatType: 'week', repeatValue: 'Mon' } as const
const EVERY_MONTH = { repeat: true, repeatType: 'month', repeatValue: 'monthEnd' } as const

function seedReminders(tenantId: string) {
  // Half past eleven tonight, so that a reminder for today is still to come for nearly the whole
  // day.
  const late = new Date().setHours(23, 30, 0, 0)
  // Content, days from today and fields that replace the defaults. Negative days are in the past:
  // those without a finished status are overdue.
  const services: [string, number, Partial<ServiceReminder>?][] = [
    ['补染发根，记得用上次的色号', 0],
    ['肩颈护理第三次', 1],
    ['皮肤护理回访：询问敏感区域的恢复情况，并提醒她避免日晒、按时涂抹修复霜，下次来店带上检测报告', 2, EVERY_MONDAY],
    ['私教体测', 5, EVERY_MONTH],
    ['年度体检提醒', 40],
    ['生日祝福电话', 400],
    ['肩颈护理第二次', -1],
    ['补水护理', -2, EVERY_MONDAY],
    ['剪发', -6],
    ['续卡回访', -45],
    ['肩颈护理第一次', 0, { status: 'finish', finishTime: daysAgo(0.01) }],
    ['头皮检测', -2, { status: 'finish', finishTime: daysAgo(1) }],
    ['剪发', -40, { status: 'finish', finishTime: daysAgo(35) }],
  ]
  const known = members.filter(ofTenant(tenantId))
  services.forEach(([content, days, rest], at) => {
    // Steps of eleven scatter the reminders over the roster, and the remainder keeps them inside
    // it: with 75 members the eighth takes place 77 % 75 = 2.
    const { id: memberId, memberName, mobileNo, avatar } = known[(at * 11) % known.length]
    const nextReminderTime = late + days * DAY
    add(reminders, {
      tenantId,
      memberId,
      memberName,
      mobileNo,
      avatar,
      content,
      repeat: false,
      repeatType: 'day',
      reminderDate: formatDate(nextReminderTime, 'yyyy-MM-dd'),
      time: '23:30',
      nextReminderTime,
      createdDate: daysAgo(60),
      status: 'normal',
      ...rest,
    })
  })
}

seed(members, () => {
  const { id } = tenantNamed(demonstration.tenantName)
  for (const tenant of tenants) {
    // 68 names and 7 odd ones for the demonstration, the first twelve for the others.
    seedMembers(tenant.id, tenant.id === id ? [...NAMES, ...ODD_NAMES] : NAMES.slice(0, 12))
    seedLevels(tenant.id)
    seedGroups(tenant.id)
    // POINTS comes second and so overrides the same fields of the first scheme.
    add(schemes, { ...firstScheme(tenant.id), ...POINTS })
  }
  seedPartners(id)
  seedReminders(id)
})

// Goes through partnerMembers, which the seed of the members fills, so it has to run after that
// one.
seed(partnerAccounts, () =>
  partnerMembers.forEach(({ memberId }, at) => {
    // Members at even places get accounts at both companies, those at odd places only at the
    // second. The points fall from 2600 to 1100 over the four.
    for (const companyName of ['云栖茶舍', '悦动健身俱乐部'].slice(at % 2))
      add(partnerAccounts, { companyName, memberId, integral: 2600 - at * 500 })
  }),
)
