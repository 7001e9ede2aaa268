interface Words {
  title?: string
  confirmButtonText?: string
  cancelButtonText?: string
}

/** A question before acting: `if (!(await confirm('确定删除该分组吗？'))) return`. */
export async function confirm(message: string, words: Words = {}) {
  const { showConfirmDialog } = await import('./dialogs')
  return showConfirmDialog({ message, confirmButtonText: '确定', ...words }).then(
    () => true,
    () => false,
  )
}
