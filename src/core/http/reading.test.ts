/*
 * Pins down how `read` tidies an answer: which nulls vanish, become empty lists or stay, and which
 * texts and numbers change their type. Which names count as lists or numbers comes from the
 * generated field names.
 */
import { expect, it } from 'vitest'
import { read } from './reading'

// A row without a third value expects its input back unchanged. `read` changes objects in place,
// so it gets a clone; otherwise `written` would be compared with itself. `toStrictEqual` tells a
// removed key from one that is undefined.
it.each<[string, unknown, unknown]>([
  ['null is absent', { name: '洗剪吹', surplus: null, shop: { id: null } }, { name: '洗剪吹', shop: {} }],
  [
    'a list that is null is empty',
    { goodsList: [{ skus: null }], clazz: null },
    { goodsList: [{ skus: [] }], clazz: [] },
  ],
  [
    'unless no list says something of its own',
    { authList: [{ roles: null }], shops: null, slotDetail: null },
    { authList: [{}] },
  ],
  ['or the name is that of other things too', { data: null, goods: null, times: null }, {}],
  ['a chart stays as it was sent', { eData: { grid: null, xAxis: { data: [{ value: '1' }] } } }, undefined],
  ['in a list null keeps its place', { data: [1, null, 3] }, { data: [1, null, 3] }],
  ['amounts are numbers', [{ payMoney: '12.50' }, { payMoney: '-3' }], [{ payMoney: 12.5 }, { payMoney: -3 }]],
  ['the day of a monthly reminder', { repeatValue: '15' }, { repeatValue: 15 }],
  ['what is no number stays', { amount: '', time: '08:30' }, { amount: '', time: '08:30' }],
  [
    'ids are texts, also where they are counted',
    { id: 7, skuid: 8, goodsIds: [1, '2'], attr: [{ sku_id: 3 }], cooperationId: 4 },
    { id: '7', skuid: '8', goodsIds: ['1', '2'], attr: [{ sku_id: '3' }], cooperationId: 4 },
  ],
  ['ids, phone numbers and names are texts', { id: '7', mobileNo: '13800138000', nickName: '8' }, undefined],
  ['codes keep their zeros', { card: '007' }, { card: '007' }],
])('%s', (_, written, found = written) => expect(read(structuredClone(written))).toStrictEqual(found))
