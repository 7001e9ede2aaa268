import { setFlag } from '@/core/flags'

/**
 * An edited goods lives on under another id. After a failure the list that has named the old one loads anew when it is
 * shown again: `query().catch(renewGoods)`.
 */
export function renewGoods(failure: unknown): never {
  setFlag('refreshPage')
  throw failure
}
