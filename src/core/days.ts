import { computed, ref, watch } from 'vue'
import { startOfDay } from './date'
import { useNow } from './polling'

/** This day's midnight. It stays the same until the next day has begun, so that a calendar is not drawn each minute. */
export function useToday() {
  const now = useNow()
  const midnight = computed(() => startOfDay(now.value))
  return computed(() => new Date(midnight.value))
}

/**
 * When something is booked: the minute at which the screen was opened, until another one is picked. One that nobody has
 * picked never stays on an earlier day.
 */
export function useBookingTime() {
  const now = useNow()
  const opened = now.value
  const picked = ref<number>()
  return computed({
    get: () =>
      picked.value ?? new Date(startOfDay(opened) === startOfDay(now.value) ? opened : now.value).setSeconds(0, 0),
    set: time => (picked.value = time),
  })
}

/**
 * Asks anew for what belongs to a day once another one has begun: at midnight, or when the phone or the screen wakes
 * after it. What fails, as in a night without network, is asked for again.
 */
export function onNewDay(renew: () => Promise<unknown>) {
  const now = useNow()
  let day = startOfDay()
  watch(now, async () => {
    const begun = startOfDay(now.value)
    if (begun === day) return
    await renew()
    day = begun
  })
}
