import { computed, reactive, ref } from 'vue'
import { explain } from '@/core/confirm'
import { setFlag } from '@/core/flags'
import type { RequestFailure } from '@/core/http'
import { useLoad } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { routeQuery, useStepBack } from '@/core/router'
import { useBizStore } from '@/store/biz'
import {
  priceRefund,
  refundable,
  refundFault,
  refundShares,
  returnedDeductions,
  returnedFees,
  returnedGoods,
  type Refundable,
  type RefundPrice,
  type RefundWay,
} from '@/store/biz/refund'
import type { RefundDetail, RefundRequest } from '@/store/biz/types'
import { toast } from '@/store/toast'

type Words = Omit<RefundRequest, 'orderId' | 'goods' | 'payList' | 'refPackMoney' | 'refDistributionFee'>

interface Screen {
  success: string
  /** Whether the money goes back by the ways it came. */
  isReturned: (bill: RefundDetail) => boolean
  /** What the screen itself says to it, with the amount as it is sent. */
  words: (amount: number | string) => Words
  /** What it says of each SKU. */
  ofSku?: object
}

export type Refund = ReturnType<typeof useRefund>

/**
 * A bill of which pieces, or a bare amount, are given back. The screen draws `<RefundPage>` and in it what it asks.
 */
export function useRefund({ success, isReturned, words, ofSku }: Screen) {
  const store = useBizStore()
  const { run, commit } = useOverlay()
  const stepBack = useStepBack()
  const { orderId = '' } = routeQuery()

  async function read() {
    const bill = await store.queryOrderForRefund({ id: orderId })
    return bill && refundable(bill)
  }
  const load = useLoad(read)

  const pieces = ref<number[]>([])
  const price = computed<RefundPrice | undefined>(() => load.value && priceRefund(load.value, pieces.value))
  const hasGoods = computed(() => !!load.value?.rows.length)

  /** An amount that was typed holds until other pieces are chosen. */
  const typed = ref<string>()
  const amount = computed({
    get: () => typed.value ?? (hasGoods.value ? price.value!.refundMoney : ''),
    set: value => (typed.value = String(value)),
  })

  function changeNum(at: number, unum: number) {
    pieces.value[at] = unum
    typed.value = undefined
  }
  const changeSku = (at: number, isTaken: boolean) => changeNum(at, isTaken ? load.value!.rows[at].sku.max : 0)
  const changeAll = (isTaken: boolean) => load.value!.rows.forEach((_, at) => changeSku(at, isTaken))

  /** What was chosen stays, unless another clerk has given something back meanwhile; answers whether it does. */
  async function isCurrent() {
    const left = ({ rows, ways }: Refundable) => JSON.stringify([rows, ways])
    const shown = load.value!
    const now = (await read()) ?? shown
    load.value = now
    if (left(now) === left(shown)) return true
    pieces.value = []
    typed.value = undefined
    return false
  }

  /** The clerk is asked how the money is divided. */
  const dividing = ref(false)
  const ways = computed(() => load.value?.ways.filter(({ canRefundMoney }) => canRefundMoney > 0) ?? [])

  function goCommit() {
    const refundMoney = Number(amount.value)
    if (!isReturned(load.value!.bill) || !(refundMoney > 0)) return doRefund([])
    const fault = refundFault(ways.value, refundMoney)
    if (fault) return toast.fail(fault)
    const shares = refundShares(ways.value, refundMoney)
    if (shares) return doRefund(shares)
    dividing.value = true
  }

  async function doRefund(payList: (RefundWay & { refMoney: number | string })[]) {
    dividing.value = false
    const isSame = await run('正在核对', isCurrent)
    if (isSame === false) return explain('订单刚有退款，现已更新，请核对后再提交')
    if (!isSame) return
    const send = async () => {
      const { refPackMoney, refDistributionFee } = price.value!
      // The bill's detail loads again, also when the answer is lost: else it would offer what has gone back already. It
      // makes it "1" for the lists behind it.
      setFlag('refreshPage', 'r')
      const request = {
        orderId,
        goods: returnedGoods(price.value!, ofSku),
        payList,
        ...words(amount.value),
        refPackMoney,
        refDistributionFee,
      }
      await store.refundBill(request).catch(async (failure: RequestFailure) => {
        if (failure.isRefusal) await isCurrent()
        throw failure
      })
      toast.success(success)
      await stepBack()
    }
    return commit('处理中，请稍候', send, orderId)
  }

  return reactive({
    load,
    price,
    hasGoods,
    fees: computed(() => (load.value ? returnedFees(load.value.bill, price.value!) : [])),
    /** Coupon and points, which come with the last piece. */
    deductions: computed(() => (price.value?.allRef ? returnedDeductions(load.value!.bill) : [])),
    amount,
    changeNum,
    changeSku,
    changeAll,
    ways,
    dividing,
    /** Something is to be given back. */
    isReady: computed(() =>
      hasGoods.value ? price.value!.refundNum > 0 : !!load.value && /\d/.test(String(amount.value)),
    ),
    goCommit,
    doRefund,
  })
}
