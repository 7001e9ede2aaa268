/*
 * Lets an enterprise set up its levels and the rule by which members climb them. No member stores
 * a level: levelOf works it out from the thresholds and the rule at each reading, so changes here
 * take effect without a pass over the members. The changing requests carry the right 3050, and
 * those that can move members answer with needRefresh.
 */
import type { LevelSettings, TenantLevel, UpgradeRule } from '@/store/memberLevel/types'
import { get, getPage, post } from '../api'
import { add, ofTenant, own, remove } from '../core/data'
import { figure, filled, flag, list, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { levels, levelSettings, levelsOf, membersAt, settingsOf } from './levels'
import { memberInfo } from './members'

const MOST = 7

get('/api/memberLevel/tenantLevelList', {}, (_, { tenant }) => levelsOf(tenant.id))
// Undefined until settings have been saved, unlike settingsOf, which fills in defaults.
get('/api/memberLevel/querySetting', {}, (_, { tenant }) => levelSettings.find(ofTenant(tenant.id)))

post<Omit<LevelSettings, 'id'>>(
  '/api/memberLevel/settingState',
  {
    right: '3050',
    fields: { openState: flag, autoIssue: flag, upgradeBy: oneOf('', 'total_integral', 'consume_money') },
  },
  (changes, { tenant: { id: tenantId } }) =>
    Object.assign(levelSettings.find(ofTenant(tenantId)) ?? add(levelSettings, { tenantId, ...changes }), changes),
)

/** Members climb at once here, which nobody has to be told to wait for; the app still shows what the service says. */
const regrading = ({ openState }: Pick<LevelSettings, 'openState'>) => ({ needRefresh: openState })

post<{ type: UpgradeRule; list: { memberLevelId: string; value: number }[] }>(
  '/api/memberLevel/setMoneyScore',
  {
    right: '3050',
    fields: { type: oneOf('total_integral', 'consume_money'), list: list({ memberLevelId: filled, value: figure }) },
  },
  ({ type, list: thresholds }, session) => {
    // Writes only the threshold that belongs to the rule: with "consume_money" a value of 5000
    // becomes consumeMoney, and totalIntegral stays for a later switch back.
    for (const { memberLevelId, value } of thresholds)
      own(levels, memberLevelId, session)[type === 'consume_money' ? 'consumeMoney' : 'totalIntegral'] = value
    const settings = settingsOf(session.tenant.id)
    settings.upgradeBy = type
    return regrading(settings)
  },
)

post<Omit<TenantLevel, 'countMember' | 'upgradeBy'>>(
  '/api/memberLevel/addLevel',
  {
    right: '3050',
    fields: {
      id: text,
      vName: text,
      totalIntegral: figure,
      consumeMoney: figure,
      integralScale: figure,
      shoppingDiscount: figure,
      giveCouponBagId: text,
      otherRai: text,
    },
  },
  ({ id, ...form }, session) => {
    const tenantId = session.tenant.id
    // The number that a new level would get. With two levels it is 3, so a nameless one becomes
    // "VIP3"; with seven it is 8 and refused. An edit is handled before the limit, so a full set
    // can still be changed.
    const place = levelsOf(tenantId).length + 1
    if (id) Object.assign(own(levels, id, session), form)
    else if (place > MOST) refuse('最多设置7等级')
    else add(levels, { ...form, tenantId, vName: form.vName || `VIP${place}` })
    return regrading(settingsOf(tenantId))
  },
)

post('/api/memberLevel/deleteLevel/', { right: '3050', fields: { id: filled } }, ({ id }, session) => {
  // Her level is derived, so members of a deleted level fall to the next lower one that they have
  // reached, or to none.
  const level = own(levels, id, session)
  remove(levels, one => one === level)
})

getPage('/api/levelMembers', { fields: { levelId: filled } }, ({ levelId }, session) =>
  membersAt(own(levels, levelId, session)).map(memberInfo),
)
