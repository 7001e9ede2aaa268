import { onActivated, onBeforeUnmount, onDeactivated, type ShallowRef } from 'vue'

/** A film without its screen would still be heard: it rests while the screen is hidden, and then goes on. */
export function restFilm(film: Readonly<ShallowRef<HTMLVideoElement | null>>) {
  let isPlaying = false
  const pause = () => film.value?.pause()
  onDeactivated(() => {
    isPlaying = film.value?.paused === false
    pause()
  })
  onActivated(() => isPlaying && film.value?.play().catch(() => {}))
  onBeforeUnmount(pause)
}
