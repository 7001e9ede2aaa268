import { defineStore } from 'pinia'
import { underWay } from '@/core/overlay'

export interface ToastRequest {
  type: 'success' | 'fail'
  message: string
  title?: string
  /** "确定" when absent. */
  buttonText?: string
  /** Of a second button, which only closes it. */
  refusal?: string
  /** A success that waits for its button instead of closing itself. */
  hasBtn?: boolean
  /** Milliseconds until a success closes itself. */
  duration?: number
  /** Runs once when the toast has closed; it may show the next one. */
  onClose?: () => void
}

const closed = () => ({
  showSuccess: false,
  showFail: false,
  tipMsg: '',
  tipTitle: '',
  buttonText: '',
  refusal: '',
  hasBtn: false,
  onClose: undefined as ToastRequest['onClose'],
  timer: undefined as number | undefined,
})

/** The one toast of the app, drawn by the root screen. A newer one takes the place of the one shown. */
export const useToastStore = defineStore('toast', {
  state: closed,
  actions: {
    showToast({ type, message, title = '', duration = 3000, ...rest }: ToastRequest) {
      clearTimeout(this.timer)
      const success = type === 'success'
      if (success) tappedAt = Infinity
      Object.assign(this, closed(), {
        showSuccess: success,
        showFail: !success,
        tipMsg: message,
        tipTitle: title,
        ...rest,
        timer: success && !rest.hasBtn ? window.setTimeout(this.closeToast, duration) : undefined,
      })
    },
    closeToast() {
      const { onClose } = this
      clearTimeout(this.timer)
      Object.assign(this, closed())
      onClose?.()
    },
  },
})

type Extras = Omit<ToastRequest, 'type' | 'message'>

export const toast = {
  success: (message: string, extras?: Extras) => useToastStore().showToast({ type: 'success', message, ...extras }),
  fail: (message: string, extras?: Extras) => useToastStore().showToast({ type: 'fail', message, ...extras }),
}

/** When somebody has first tapped since the last success. What covers the screen takes no taps. */
let tappedAt = Infinity
const onTap = () => void (underWay.value || (tappedAt = Math.min(tappedAt, performance.now())))
document.addEventListener('click', onTap, true)

/**
 * What a request has met with. A message whose closing leads on, as back from a form that lacks its choices, is not lost
 * to it, but a change that was not made is told before an offer that comes again. Nor is a success lost to the list behind
 * that cannot load: it would be made twice. What a tap has begun since stands for itself.
 */
export function tellFailure(message: string, ofChange = false, askedAt = 0) {
  const { onClose, refusal, showSuccess, hasBtn, tipMsg } = useToastStore()
  if (onClose && !(refusal && ofChange)) return
  if (!showSuccess || ofChange || underWay.value || askedAt >= tappedAt) return toast.fail(message)
  if (!hasBtn) toast.success(`最新内容加载失败：${message}`, { title: tipMsg, hasBtn: true })
}
