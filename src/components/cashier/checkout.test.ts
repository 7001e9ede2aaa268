/*
 * Runs a checkout with 100 to pay against a service whose answers the tests hold back. Each
 * question puts its resolver into `answers`, so a test settles when and in which order they
 * arrive. Fake timers carry the 200 ms that pass before a question is sent, and `flushPromises`
 * lets an answer land.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { useBizStore } from '@/store/biz'
import type { PreferentialChoice } from '@/store/biz/types'
import { useIntegralStore } from '@/store/integral'
import { useMemberStore } from '@/store/member'
import { useWebsocketStore } from '@/store/websocket'
import { useCheckout, type Checkout } from './checkout'

// The screen counts as shown throughout, and a visit to a picker returns at once without a pick.
vi.mock('./ownBill', () => ({ useOwnBill: () => ({ shown: ref(true), visit: async () => {} }) }))

const card = (id: string) => ({ id, surplus: 30 }) as never
const member = (id: string) => ({ id }) as never

let checkout: Checkout
let answers: ((choice?: Partial<PreferentialChoice>) => void)[]
beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  answers = []
  useBizStore().calcBillPreferential = () => new Promise(resolve => answers.push(resolve as never))
  useIntegralStore().queryCurrentIntegralConfig = async () => undefined as never
  Object.assign(useWebsocketStore(), { init() {}, close() {} })
  const setup = () => ((checkout = useCheckout({ money: () => ({ plain: 100 }), advice: { wait: 200 } })), () => null)
  mount({ setup })
})

/** The member pays, and the service is asked for its choice. */
async function choose(id: string) {
  checkout.setMember(member(id))
  await vi.advanceTimersByTimeAsync(200)
}
async function answer(at: number, id: string) {
  answers[at]({ chooseStoreCard: card(id) })
  await flushPromises()
  return [checkout.card?.id, checkout.price.payAmount, checkout.autoChoose]
}

it('the service chooses the card of the member who pays now', async () => {
  await choose('first')
  await choose('second')
  // The change of member made the checkout forget the first question, so its late answer sets no
  // card: 100 stays due while the second is awaited.
  expect(await answer(0, "the first one's")).toEqual([undefined, 100, true])
  expect(await answer(1, "the second one's")).toEqual(["the second one's", 70, false])
})

it('a service that has no choice leaves what was chosen', async () => {
  await choose('first')
  await answer(0, 'best')
  checkout.advise()
  await vi.advanceTimersByTimeAsync(200)
  answers[1]()
  await flushPromises()
  expect([checkout.card?.id, checkout.autoChoose]).toEqual(['best', false])
})

// With 0 ms the question is never sent, so `answers[0]` is missing; with 200 ms it is under way,
// and its answer is ignored.
it.each([
  ['before it was asked', 0],
  ['before it has answered', 200],
])('what the clerk has picked %s stays', async (_, wait) => {
  checkout.setMember(member('first'))
  await vi.advanceTimersByTimeAsync(wait)
  await checkout.goChooseStoreCard()
  useMemberStore().setChooseStoreCard(card('picked'))
  await vi.advanceTimersByTimeAsync(200)
  answers[0]?.({ chooseStoreCard: card('best') })
  await flushPromises()
  expect([checkout.card?.id, checkout.autoChoose]).toEqual(['picked', false])
})
