import { onDeactivated } from 'vue'
import { useNewest } from '@/core/load'
import { useCardReader } from '@/core/nfc'
import { giveUp, underWay, useOverlay } from '@/core/overlay'
import { useCardStore } from '@/store/card'
import { useMemberStore } from '@/store/member'
import { toast } from '@/store/toast'
import { mine } from '@/store/user'
import type { Checkout } from './checkout'

/**
 * Members who hold their card to the phone: it finds them, and pays when it is a stored-value card. Of several that are
 * held one after the other, the last one counts.
 */
export function useMemberCard(checkout: Checkout) {
  const members = useMemberStore()
  const { overlay, run } = useOverlay()
  const { ask, forget } = useNewest()
  onDeactivated(forget)

  async function find(searchWords: string) {
    const { data } = await members.queryMemberByPage({ ...mine(), page: 0, size: 2, type: 1, searchWords })
    return data.length === 1 ? members.resolveMember(data[0]) : data.length
  }

  /** Pays with the member's stored-value card of that number, if there is one. */
  async function payWith(nfcNo: string | null) {
    const memberId = checkout.member?.id
    if (!memberId || !nfcNo) return
    await ask(useCardStore().queryStoreCardByNfc({ memberId, shopId: mine().shopId, nfcNo }), card => {
      if (card && checkout.member?.id === memberId) members.setChooseStoreCard(card)
    })
  }

  function lookUpMemberByCard(cardNo: string) {
    giveUp(overlay)
    if (underWay.value) return // a payment
    return run('正在获取会员信息', async () => {
      let found: Awaited<ReturnType<typeof find>> | undefined
      await ask(find(cardNo), answer => (found = answer))
      if (found === 0) toast.fail('未找到用户')
      else if (typeof found === 'number') void checkout.goChooseMember({ searchWords: cardNo, isNfc: '1' })
      else if (found) {
        checkout.setMember(found)
        await payWith(cardNo)
      }
    })
  }
  return { ...useCardReader(lookUpMemberByCard), payWith }
}
