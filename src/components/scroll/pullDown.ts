import { computed, reactive, type Ref } from 'vue'
import { followPull } from './followPull'

/** Height of the area above the list that a pull brings into sight, in px. */
const AREA = 50

interface PullDownProps {
  pullDownConfig: { threshold: number; stop: number }
  bounceTime: number
}

/** A list's own pull-down: the list follows the finger, waits for the screen's answer and goes back to its place. */
export function usePullDown(
  list: Readonly<Ref<HTMLElement | null>>,
  props: PullDownProps,
  moved: (y: number) => void,
  pulled: () => void,
) {
  /** `before`: not let go yet; `now`: the screen is loading; `y`: px of the list below its place. */
  const state = reactive({ open: true, before: true, now: false, y: 0, transition: '' })
  const style = computed(() => ({
    transform: `translateY(${Math.min(state.y, AREA)}px)`,
    transition: state.transition,
  }))
  const bubbleY = computed(() => Math.max(0, state.y - AREA))

  // The list is moved by hand: a bound style would draw all its rows again at every step.
  function move(y: number, transition = `transform ${props.bounceTime}ms`) {
    Object.assign(state, { y, transition })
    Object.assign(list.value!.style, { transform: y ? `translateY(${y}px)` : '', transition })
    moved(y)
  }

  function pull() {
    Object.assign(state, { before: false, now: true })
    move(props.pullDownConfig.stop)
    pulled()
  }

  function release() {
    if (!state.y) return
    if (state.y < props.pullDownConfig.threshold) move(0)
    else pull()
  }

  const touches = followPull(
    () => (state.open && state.before ? list.value : null),
    way => move(Math.max(way, 0) / 2, ''),
    release,
  )

  /** Shows for a moment that the answer has come. */
  function end() {
    if (!state.now) return
    state.now = false
    setTimeout(() => list.value && move(0), props.bounceTime / 2) // unless the screen has been left
    setTimeout(() => (state.before = true), props.bounceTime * 1.5)
  }

  return { state, style, bubbleY, touches, pull, end }
}
