/*
 * Pins down what `checkRight` answers for posts of an enterprise and its shops, and which
 * passwords `passwordFault` turns down. The posts and rights are shared fixtures that the cases
 * only read. `ask` puts them into a session; its answers are worked out while the table is built,
 * and each row then becomes a test of its own.
 */
import { expect, it } from 'vitest'
import type { RightId } from '@/enums/rights'
import { checkRight, passwordFault } from './rules'
import type { AccountRole, AuthItem } from './types'

/**
 * `userId` is derived from the id, so the posts differ in it: `checkRight` compares it with the
 * session's user to tell which post is at work.
 */
const post = (id: string, shopId = ''): AccountRole => ({
  id,
  shopId,
  userId: `user of ${id}`,
  roleName: id,
  token: `token of ${id}`,
})
const company = post('company')
const shop = post('shop', 's1')
const otherShop = post('other', 's2')
const withoutToken = { ...shop, token: '' }

const right = (id: string, shopCanUse: boolean, comCanUse: boolean, ...roles: string[]): AuthItem => ({
  id,
  shopCanUse,
  comCanUse,
  roles,
})
/**
 * The rights differ in which kind of post may use them and in who holds them. `counted` lists its
 * holder as a number, so 7 has to match the post id '7'.
 */
const authList = [
  right('both', true, true, 'company'),
  right('shops', true, false, 'shop', 'other'),
  right('company', false, true, 'company'),
  right('each', true, true, 'company', 'shop'),
  right('counted', true, false, 7 as unknown as string),
]

/** Asks as `role`; `working` is the post whose token is at work, the same unless it was switched before. */
const ask = (
  authId: string,
  role: AccountRole,
  {
    onlyShop = '',
    working = role,
    shops = undefined as string[] | undefined,
    roleList = [company, shop, otherShop],
  } = {},
) =>
  checkRight({ authId: authId as RightId, shops }, { authList, role, roleList, user: { id: working.userId }, onlyShop })

// `toEqual` passes over undefined properties, so `{ answer: 'ok' }` also matches a `workAs` that
// is undefined, which means no switch. For example, `each` asked as the company while the shop
// works finds the shop in `roleList` by its user id; the shop holds the right and is already at
// work, so nothing is switched.
it.each([
  ['an unknown right', ask('9', company), { answer: 'none' }],
  ['no post yet', ask('both', {} as AccountRole), { answer: 'none' }],
  ['for both kinds only the posts that hold it', ask('both', shop), { answer: 'none' }],
  ['for both kinds, held', ask('both', company), { answer: 'ok' }],
  ['of shops, asked by a shop', ask('shops', shop), { answer: 'ok' }],
  [
    'of shops, asked by the company',
    ask('shops', company),
    { answer: { result: 'comUnable', roles: [shop, otherShop] } },
  ],
  [
    'only some shops',
    ask('shops', company, { shops: ['s2'] }),
    { answer: { result: 'comUnable', roles: [otherShop] } },
  ],
  [
    'of a shop, asked by another one',
    ask('shops', shop, { shops: ['s2'] }),
    { answer: { result: 'comUnable', roles: [otherShop] } },
  ],
  [
    'for both kinds, held in another shop too',
    ask('each', otherShop, { shops: ['s1'] }),
    { answer: { result: 'comUnable', roles: [shop] } },
  ],
  ['none of these shops', ask('shops', company, { shops: ['s3'] }), { answer: 'none' }],
  ['of the company, asked by a shop', ask('company', shop), { answer: { result: 'shopUnable', roles: [company] } }],
  ['a single shop switches by itself', ask('company', shop, { onlyShop: '1' }), { answer: 'ok', workAs: company }],
  ['and stays switched', ask('company', shop, { onlyShop: '1', working: company }), { answer: 'ok' }],
  ['it stays for what both posts hold', ask('each', company, { onlyShop: '1', working: shop }), { answer: 'ok' }],
  ['and back again', ask('shops', shop, { onlyShop: '1', working: company }), { answer: 'ok', workAs: shop }],
  [
    'without a token the service has to change to the post',
    ask('shops', company, { onlyShop: '1', roleList: [company, withoutToken] }),
    { answer: { result: 'comUnable', roles: [withoutToken] } },
  ],
  ['only a single shop switches, back too', ask('shops', shop, { working: company }), { answer: 'ok' }],
  [
    'ids are numbers or texts',
    ask('counted', company, { roleList: [post('7', '1')], shops: [1 as unknown as string] }),
    { answer: { result: 'comUnable', roles: [post('7', '1')] } },
  ],
])('right %s', (_, answer, expected) => expect(answer).toEqual(expected))

// 'abc-def' counts as letters only, while the plus sign gives 'abc+def' its second kind. Length is
// checked first: 3 and 13 characters fall outside 6 to 12 and give back the caller's own text.
it.each([
  ['abcdef', '密码至少包含数字、字母、符号中的两种'],
  ['abc-def', '密码至少包含数字、字母、符号中的两种'],
  ['abc_123-', undefined],
  ['abc+def', undefined],
  ['ab1', 'length'],
  ['abcdefg123456', 'length'],
])('password %s: %s', (password, fault) => expect(passwordFault(password, 'length')).toBe(fault))
