import { isEmpty } from '@/core/text'
import type { CardNumbers } from '@/store/member/types'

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

/** Typed numbers that count up are counted on; a single card has no series. */
export function changeQuantity(numbers: Partial<CardNumbers>, quantity: number): Partial<CardNumbers> {
  const { buyType = 'CARD', isSeries, cardNos = [] } = numbers
  if (buyType === 'NFC') return { ...numbers, quantity }
  if (!isSeries || quantity <= 1) return { ...numbers, quantity, isSeries: false }
  return { ...numbers, quantity, cardNos: isEmpty(cardNos[0]) ? cardNos : seriesFrom(cardNos[0], quantity) }
}

/** The numbers that belong to how the cards are told apart. */
export const numbersOf = ({ buyType = 'CARD', cardNos, nfcNos }: Partial<CardNumbers>) =>
  filledOf(buyType === 'CARD' ? cardNos : nfcNos)

export function numbersFault(numbers: Partial<CardNumbers>) {
  if (numbersOf(numbers).length >= (numbers.quantity ?? 1)) return
  return numbers.buyType === 'NFC' ? '请录入nfc' : '卡号不能为空'
}
