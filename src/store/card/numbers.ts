import { isEmpty } from '@/core/text'

/* The numbers of physical cards that are sold together: one text for each card, empty until it is known. */

export const filledOf = (numbers: string[] = []) => numbers.filter(number => !isEmpty(number))

/** Cut at the end, or with room for more. */
export const resized = (numbers: string[] = [], quantity: number) =>
  Array.from({ length: quantity }, (_, at) => numbers[at] ?? '')

/**
 * Numbers that count up from the first one and keep its zeros. They have more digits than a plain number can hold. A
 * first one that is no number leaves none at all.
 */
export function seriesFrom(first: string, quantity: number) {
  if (!/^\d+$/.test(first)) return resized([], quantity)
  return Array.from({ length: quantity }, (_, at) => String(BigInt(first) + BigInt(at)).padStart(first.length, '0'))
}

/** Puts a tag into the first empty place, or behind all others. */
export function withTag(tags: string[], id: string) {
  const at = tags.findIndex(isEmpty)
  return at < 0 ? [...tags, id] : tags.map((tag, place) => (place === at ? id : tag))
}
