import type { Media } from './shell'

/** One of the pictures or films that a form holds in their order. */
export interface PictureTile {
  /** The stored file; absent while it is uploaded, and when that failed. */
  id?: string
  type?: string
  /** Of those added here. */
  key?: number
  /** What could not be stored, for another try. */
  failed?: Media
}

/** File ids as the service joins them. */
export const tilesOf = (ids?: string): PictureTile[] => (ids ?? '').split(',').flatMap(id => (id ? { id } : []))

export const idsOf = (tiles: readonly PictureTile[]) => tiles.flatMap(({ id }) => id ?? []).join()

/** Whether a save would leave out what is still on its way. */
export const isUploading = (...lists: (readonly PictureTile[])[]) =>
  lists.flat().some(({ id, failed }) => !id && !failed)
