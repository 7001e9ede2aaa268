import { setFlag } from '@/core/flags'

/**
 * What a list has named may be settled, or have another id, by now. After a failure the list loads anew when it is
 * shown again: `query().catch(renewBehind)`.
 */
export function renewBehind(failure: unknown): never {
  setFlag('refreshPage')
  throw failure
}
