import type { DialogOptions } from 'vant'
import { router, workedOn } from './router'
import { backAt, topDesk } from './router/desks'

/** A few words that go by themselves and wait for nobody. */
export async function notice(message: string) {
  const { showToast } = await import('./dialogs')
  showToast({ message, position: 'bottom' })
}

/** For whoever has stopped waiting for what has succeeded nevertheless. */
export const tellLateSuccess = () => notice('之前提交的内容已经成功')

/**
 * Opens a dialog about the screen that shows now, and answers whether it was agreed to; nothing when the back key has
 * closed it. Whoever looks at a notification meanwhile is asked again when they are back. Whoever leaves the screen has
 * answered nothing: nothing follows.
 */
async function ask(options: DialogOptions, desk = topDesk(), path = workedOn().fullPath): Promise<boolean | undefined> {
  const dialogs = await import('./dialogs')
  await backAt(desk)
  const isLeft = () => desk !== topDesk() || workedOn().fullPath !== path
  return new Promise(resolve => {
    if (isLeft()) return
    const stop = router.afterEach(() => {
      if (!isLeft()) return
      stop()
      dialogs.closeDialog()
      resolve(ask(options, desk, path))
    })
    const answer = (isAgreed?: boolean) => {
      stop()
      resolve(isAgreed)
    }
    // The back key closes it without a word. The router then takes the step back, which is one more event.
    const onClose = () => window.addEventListener('popstate', () => setTimeout(answer), { once: true })
    const onClickOverlay = () => options.closeOnClickOverlay && answer()
    dialogs.showDialog(Object.assign({ 'onUpdate:show': onClose, onClickOverlay }, options)).then(
      () => answer(true),
      () => answer(false),
    )
  })
}

/** Something to know, with one button. */
export const explain = (message: string, confirmButtonText = '确定', title?: string) =>
  ask({ title, message, confirmButtonText })

export interface Words {
  title?: string
  confirmButtonText?: string
  cancelButtonText?: string
  /** What is asked about cannot be taken back: the button is red. */
  danger?: boolean
  /** A tap outside it closes it, and answers nothing. */
  closeOnClickOverlay?: boolean
}

/**
 * A question before acting: `if (!(await confirm('确定删除该分组吗？', { danger: true }))) return`. With `act` the button acts
 * by itself, and the question closes once that answers true.
 */
export function confirm(message: string, { danger, ...words }: Words = {}, act?: () => Promise<boolean>) {
  return ask({
    message,
    showCancelButton: true,
    confirmButtonText: '确定',
    className: danger ? 'dialog--danger' : '',
    beforeClose: act && (button => button !== 'confirm' || act()),
    ...words,
  })
}
