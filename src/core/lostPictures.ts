import placeholder from '@/pictures/lost-picture.svg?inline'

/** A picture that cannot be loaded gives way to a calm one, and is asked for again when the network is back. */
export function mindLostPictures() {
  // Such errors do not bubble.
  document.addEventListener(
    'error',
    ({ target }) => {
      if (!(target instanceof HTMLImageElement) || target.src.startsWith('data:')) return
      target.dataset.lost = target.src
      target.src = placeholder
    },
    true,
  )
  window.addEventListener('online', () => {
    for (const picture of document.querySelectorAll<HTMLImageElement>('img[data-lost]'))
      if (picture.src.startsWith('data:')) picture.src = picture.dataset.lost!
  })
}
