import { setFlag, takeRecord, takeText } from '@/core/flags'
import { routeQuery, routeRecord } from '@/core/router'
import type { ActivityMedia, VideoCouponActivity } from './types'

export const hasMedia = ({ type, videoId, imageIds }: ActivityMedia) =>
  type === 'image' ? !!imageIds?.length : type === 'video' && !!videoId

/** Of several sources the last one that shows something. */
export const lastMedia = (...sources: ActivityMedia[]) =>
  sources.reduce<ActivityMedia>((found, source) => (hasMedia(source) ? source : found), {})

/** Of a stored activity. Pictures go before a film. */
export function mediaOf(files: VideoCouponActivity['mediaUrl'] = []): ActivityMedia {
  const [film] = files.slice(-1)
  const imageIds = files.filter(({ type }) => type === 'IMAGE').map(({ id }) => id)
  return imageIds.length ? { type: 'image', imageIds } : { type: 'video', videoId: film?.id }
}

/** How screens hand them on in the address. */
export const mediaQuery = ({ type, videoId, imageIds }: ActivityMedia) =>
  type === 'image' ? { type, imageIds: JSON.stringify(imageIds) } : { type, videoId }

export const addressMedia = (): ActivityMedia => ({
  ...(routeQuery() as Pick<ActivityMedia, 'type' | 'videoId'>),
  imageIds: routeRecord('imageIds'),
})

/** For the composer, which is built anew when the user comes back to it. */
export function keepMedia({ type, videoId, imageIds }: ActivityMedia) {
  if (!type) return
  setFlag('createVideoType', type)
  if (type === 'image') setFlag('imageIds', imageIds ?? [])
  else setFlag('videoId', videoId ?? '')
}

export const takeMedia = (): ActivityMedia => ({
  type: takeText('createVideoType') as ActivityMedia['type'],
  videoId: takeText('videoId'),
  imageIds: takeRecord('imageIds'),
})
