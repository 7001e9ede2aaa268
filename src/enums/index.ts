import * as card from './card'
import * as common from './common'
import * as integral from './integral'
import * as trade from './trade'

/** The service's codes by name. The names are fixed, and all of them stay, used or not. */
export const Enum = { ...card, ...common, ...integral, ...trade }

/** The words of a value, for an entry that is a group of values with their words. */
export function getDescByValue(key: string, value: unknown) {
  if (!(key in Enum)) return ''
  const group: Record<string, { value?: unknown; desc?: string }> = Object(Enum[key as keyof typeof Enum])
  return Object.values(group).find(choice => choice.value === value)?.desc
}
