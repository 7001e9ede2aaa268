import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { reactions } from '@/core/http'
import { asker, underWay } from '@/core/overlay'
import { useScanToPay } from './scanToPay'

const { confirm } = vi.hoisted(() => ({ confirm: vi.fn() }))
vi.mock('@/core/confirm', () => ({ confirm }))

it('who charges a code again while the last payment is undecided hears that nobody knows how it has ended', async () => {
  setActivePinia(createPinia())
  reactions.asker = asker
  vi.stubGlobal('fetch', async () => new Response('{"code":200,"data":{"needQuery":true,"outTradeNo":"1"}}'))
  let pay!: ReturnType<typeof useScanToPay>['pay']
  mount({ setup: () => (({ pay } = useScanToPay(() => {})), () => null) })
  const payWith = (payMoney: number | string) =>
    pay('bill', { payMode: 'WECHAT', payMoney, thirdType: 'WECHAT' }, '130000000000000002')
  void payWith(30)
  await vi.waitFor(() => expect(underWay.value?.msg).toContain('正在查询'))
  underWay.value!.show = false
  await payWith('30.0')
  expect(confirm.mock.lastCall?.[0]).toContain('没有收到结果')
})
