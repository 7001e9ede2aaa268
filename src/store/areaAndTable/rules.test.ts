/*
 * Checks which message the form rules give first, and which addresses may receive codes.
 */
import { expect, it } from 'vitest'
import { codeMailFault, tableFault } from './rules'
import type { DinnerTableForm } from './types'

/**
 * Complete as it stands, so each fault below comes from the changes alone.
 */
const table: DinnerTableForm = {
  id: '1',
  areaId: '2',
  dinnerTableName: 'A01',
  maxMealCount: '4',
  codeList: [
    { code: 'a', codeName: '左' },
    { code: 'b', codeName: '右' },
  ],
}

it.each<[Partial<DinnerTableForm>, string | undefined]>([
  [{}, undefined],
  [{ areaId: '', dinnerTableName: '' }, '请选择区域'],
  [{ dinnerTableName: ' ', maxMealCount: '' }, '请输入桌位名称'],
  [{ maxMealCount: ' ' }, '请输入建议人数 (人)'],
  [{ codeList: [...table.codeList, { code: 'c', codeName: '' }] }, '请输入第3个二维码名称'],
])('a table with %j', (changes, fault) => expect(tableFault({ ...table, ...changes })).toBe(fault))

// A domain without a dot passes from four characters on: `example` does, `a` does not. Capitals
// are refused.
it.each([
  ['shop@example.com', undefined],
  ['a.b_c-d@my-shop.example.cn', undefined],
  ['shop@example', undefined],
  ['', '请先填写邮箱'],
  ['Shop@example.com', '请填写正确邮箱'],
  ['shop@a', '请填写正确邮箱'],
  [`${'a'.repeat(5000)}!`, '请填写正确邮箱'],
  [`a@${'a'.repeat(5000)}!`, '请填写正确邮箱'],
])('codes are mailed to %.30s', (email, fault) => expect(codeMailFault(email)).toBe(fault))
