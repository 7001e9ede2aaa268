/*
 * Pins which fields a new card sends for each kind, and the small rules around it: validity, the
 * limit of a day and the text that names services. One draft with leftovers of several kinds feeds
 * most cases. It goes through newCardForm on top of firstRules, so a case names only the rules
 * that differ.
 */
import { expect, it } from 'vitest'
import { dayFault, firstRules, hasValidity, newCardForm, servicesText, type CardRules } from './creation'
import type { CardDraft, CardForm, CardType } from './types'

/** What a draft looks like that has been through all three kinds. */
const draft: CardDraft = {
  bgId: 'face',
  cardName: '卡',
  sellingPrice: '98',
  storedValueMoney: '100',
  expireDay: '1,0,0',
  service: [
    { sku_id: 'cut', sku_name: '剪发', unit: '次', num: 10, giveNum: 2 },
    { sku_id: 'wash', sku_name: '洗头', unit: '次', num: 1, isGive: true, giveNum: 0 },
  ],
}
const form = (cardType: CardType, rules: Partial<CardRules> = {}) =>
  newCardForm({ ...draft, cardType }, { ...firstRules(), ...rules }, {}, { tenantId: 't' })
/**
 * A field set to undefined counts as not sent: newCardForm leaves keys such as expireDate in place
 * without a value.
 */
const fieldsOf = (form: CardForm) =>
  Object.entries(form)
    .filter(([, value]) => value !== undefined)
    .map(([name]) => name)
    .sort()

const ALWAYS = [
  'bgId',
  'cardName',
  'cardType',
  'enjoyMemberPrice',
  'expireDay',
  'forcedViewing',
  'tenantId',
  'universal',
]
const LIMITS = ['canTransfer', 'limitDay', 'limitOnce', 'limitTimes']

// While the section is folded, once and limitTimes change nothing on a card that holds services.
// Opened, it adds the limits, and for a time card openDate and maxStopDay as well. A store card
// sends none of these, and its onlyBuyTimes does not depend on the section.
it.each<[CardType, Partial<CardRules>, string[]]>([
  ['times_count', {}, ['price', 'service']],
  ['times_count', { once: true, limitTimes: true }, ['price', 'service']],
  ['times_count', { more: true }, ['price', 'service', ...LIMITS]],
  ['time_interval', {}, ['price', 'service']],
  [
    'time_interval',
    { more: true, once: true },
    ['price', 'service', ...LIMITS, 'maxStopDay', 'onlyBuyTimes', 'openDate'],
  ],
  ['store', {}, ['discount', 'storedValueMoney']],
  ['store', { more: true, once: true }, ['discount', 'onlyBuyTimes', 'storedValueMoney']],
])('a %s with %o sends %s', (cardType, rules, fields) =>
  expect(fieldsOf(form(cardType, rules))).toEqual([...ALWAYS, ...fields].sort()),
)

it('sends what was never touched as it stands', () => {
  // The untouched maxStopDay is empty, which goes out as '0'.
  expect(form('time_interval', { more: true })).toMatchObject({ openDate: 'open', maxStopDay: '0', limitOnce: 1 })
  // The draft has no discount, so 10 takes its place.
  expect(form('store').discount).toBe(10)
})

it('counts the units of a time card only where they are a gift', () => {
  const units = (cardType: CardType) => form(cardType).service!.map(({ num, giveNum }) => [num, giveNum])
  expect(units('times_count')).toEqual([
    [10, 2],
    [1, 0],
  ])
  // The 10 units of the first service become -1 and its giveNum is dropped; the second is a gift
  // and keeps its 1.
  expect(units('time_interval')).toEqual([
    [-1, undefined],
    [1, undefined],
  ])
})

// A date still counts on the day itself and is over on the next. Where there is a date, expireDay
// is not looked at.
it.each([
  [{}, false],
  [{ expireDay: '0,0,0' }, false],
  [{ expireDay: '0,6,0' }, true],
  [{ expireDate: '2024-05-01' }, true],
  [{ expireDate: '2024-04-30' }, false],
])('%o is a validity: %s', (validity, is) => expect(hasValidity(validity, '2024-05-01')).toBe(is))

// Limits typed as text are compared as numbers; as texts '10' would come before '9'. An empty day
// sets no limit, so it returns before the comparison.
it.each([
  ['10', '9', undefined],
  ['5', '9', '单日限额不小于单次限额'],
  ['', '9', undefined],
  ['0', '', '单日限额必须大于0'],
])('a day of %s with %s at once: %s', (day, once, fault) => expect(dayFault(day, once)).toBe(fault))

// The units appear only for a single service, and not on a time card.
it.each([
  [draft.service!, 'times_count', '剪发,洗头'],
  [draft.service!.slice(0, 1), 'times_count', '剪发10次'],
  [draft.service!.slice(0, 1), 'time_interval', '剪发'],
  [[], 'times_count', ''],
])('shows %o of a %s as %s', (services, cardType, text) => expect(servicesText(services, cardType)).toBe(text))
