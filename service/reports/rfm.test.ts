// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { formOf, SEGMENTS, settingsOf } from '@/store/rfm/rules'
import type { RfmConfig, RfmLevelMember, RfmStat } from '@/store/rfm/types'
import { members } from '../members/members'
import { clerk } from '../testing'

let owner: Awaited<ReturnType<typeof clerk>>
beforeAll(async () => {
  owner = await clerk()
})

const stat = async () => (await owner.get<RfmStat>('/api/statRFMData')).data
/**
 * A size of 200 is meant to bring a whole segment on one page, since the first test gathers the
 * ids from the rows.
 */
const list = (type: string, sort: object = {}) =>
  owner.get<RfmLevelMember[]>('/api/queryRFMLevelMemberList', {
    type,
    sortBy: 'monetary',
    sortDir: 'desc',
    size: '200',
    ...sort,
  })

it('puts each member into one segment, whose list holds as many as are counted', async () => {
  const counts = await stat()
  const lists = await Promise.all(SEGMENTS.map(({ id }) => list(id)))
  expect(lists.map(({ header }) => header['X-Total-Count'])).toEqual(SEGMENTS.map(({ id }) => counts[id]))
  const ids = lists.flatMap(({ data }) => data.map(({ memberId }) => memberId))
  const { tenantId } = members.find(({ id }) => id === ids[0])!
  expect(new Set(ids).size).toBe(members.filter(member => member.tenantId === tenantId).length)
  // If the smaller of the two is above 0, both segments have members, and the comparisons above
  // were not between empty lists.
  expect(Math.min(counts.impValueMm!, counts.unConsumeMm!)).toBeGreaterThan(0)
})

it('sorts by what is asked, the latest visit first', async () => {
  const times = async (sortDir: string) =>
    (await list('impValueMm', { sortBy: 'recency', sortDir })).data.map(({ lastConsumeTime }) => lastConsumeTime!)
  const latest = await times('desc')
  // Sorts a copy, because sort works in place and would make the list equal to itself.
  expect(latest).toEqual([...latest].sort((one, other) => other - one))
  expect(await times('asc')).toEqual(latest.reverse())
})

it('counts by new settings only when it counts anew', async () => {
  const { data: config } = await owner.get<RfmConfig>('/api/queryRfmConfig')
  const save = async (changes: object) => {
    const settings = settingsOf({ ...formOf(config), ...changes }, '')
    return (await owner.post<{ needRefresh: boolean }>('/api/saveRFMConfig', settings)).data.needRefresh
  }
  // A form sent back unchanged must equal the settings in use, which also checks that formOf and
  // settingsOf undo each other.
  expect(await save({})).toBe(false)
  const before = await stat()
  expect(await save({ rangeDays: 7, autoAcCalc: false, recency: 1, frequency: 0, monetary: 1e6 })).toBe(true)
  // Saving has only moved the next count to within half an hour, so the old figures still stand.
  expect(await stat()).toEqual(before)

  const { data: after } = await owner.post<RfmStat>('/api/refreshRfmData')
  // A threshold of a million empties the important segments. Those who never bought stay as many,
  // because that is judged by the year and not by the 7 days.
  expect(after).toMatchObject({ rangeDays: 7, impValueMm: 0, impDetainMm: 0, unConsumeMm: before.unConsumeMm })
  expect((await owner.get<RfmConfig>('/api/queryRfmConfig')).data).toMatchObject({
    monetary: 1e6,
    bizScope: 'orderPay,writeOffCard,takeaway',
  })
})
