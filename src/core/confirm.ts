/** A few words that go by themselves and wait for nobody. */
export async function notice(message: string) {
  const { showToast } = await import('./dialogs')
  showToast({ message, position: 'bottom' })
}

/** Something to know, with one button. */
export async function explain(message: string, confirmButtonText = '确定', title?: string) {
  const { showDialog } = await import('./dialogs')
  await showDialog({ title, message, confirmButtonText })
}

interface Words {
  title?: string
  confirmButtonText?: string
  cancelButtonText?: string
  /** What is asked about cannot be taken back: the button is red. */
  danger?: boolean
}

/** A question before acting: `if (!(await confirm('确定删除该分组吗？', { danger: true }))) return`. */
export async function confirm(message: string, { danger, ...words }: Words = {}) {
  const { showConfirmDialog } = await import('./dialogs')
  const className = danger ? 'dialog--danger' : ''
  return showConfirmDialog({ message, confirmButtonText: '确定', className, ...words }).then(
    () => true,
    () => false,
  )
}
