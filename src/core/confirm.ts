import { router, workedOn } from './router'

/** A few words that go by themselves and wait for nobody. */
export async function notice(message: string) {
  const { showToast } = await import('./dialogs')
  showToast({ message, position: 'bottom' })
}

/** Opens a dialog about the screen that shows now. Whoever leaves that screen has answered nothing: nothing follows. */
async function ask<Answer>(open: (dialogs: typeof import('./dialogs')) => Promise<Answer>) {
  const { fullPath } = workedOn()
  const isLeft = () => workedOn().fullPath !== fullPath
  const dialogs = await import('./dialogs')
  if (isLeft()) return new Promise<never>(() => {})
  const stop = router.afterEach(() => {
    if (!isLeft()) return
    stop()
    dialogs.closeDialog()
  })
  return open(dialogs).finally(stop)
}

/** Something to know, with one button. */
export const explain = (message: string, confirmButtonText = '确定', title?: string) =>
  ask(({ showDialog }) => showDialog({ title, message, confirmButtonText }))

interface Words {
  title?: string
  confirmButtonText?: string
  cancelButtonText?: string
  /** What is asked about cannot be taken back: the button is red. */
  danger?: boolean
}

/** A question before acting: `if (!(await confirm('确定删除该分组吗？', { danger: true }))) return`. */
export function confirm(message: string, { danger, ...words }: Words = {}) {
  const className = danger ? 'dialog--danger' : ''
  return ask(({ showConfirmDialog }) =>
    showConfirmDialog({ message, confirmButtonText: '确定', className, ...words }).then(
      () => true,
      () => false,
    ),
  )
}
