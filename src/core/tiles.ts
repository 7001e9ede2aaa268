/** One of the pictures or films that a form holds in their order. */
export interface PictureTile {
  /** The stored file; absent while it is uploaded, and for good when that failed. */
  id?: string
  type?: string
  /** Of those added here. */
  key?: number
  failed?: boolean
}

/** File ids as the service joins them. */
export const tilesOf = (ids?: string): PictureTile[] => (ids ?? '').split(',').flatMap(id => (id ? { id } : []))

export const idsOf = (tiles: readonly PictureTile[]) => tiles.flatMap(({ id }) => id ?? []).join()

/** Whether a save would leave out what is still on its way. */
export const isUploading = (...lists: (readonly PictureTile[])[]) =>
  lists.flat().some(({ id, failed }) => !id && !failed)
