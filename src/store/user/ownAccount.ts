import { ref } from 'vue'
import { storageGet } from '@/core/storage'

/** False for a demonstration account: it is shared, so its number, its password and its end are not for visitors. */
export function useOwnAccount() {
  const own = ref(false)
  void storageGet('isExperience').then(shared => (own.value = !shared))
  return own
}
