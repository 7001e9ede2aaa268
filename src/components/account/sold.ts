import { useCatchUp } from '@/core/catchUp'
import { useLoad } from '@/core/load'

/** What a shop sells, as marks that are switched one by one and stored as a whole. What others have switched meanwhile stays. */
export function useSold(read: () => Promise<string[]>) {
  const toForm = (marks: Iterable<string>) => ({ marks: [...marks].sort() })
  const { begin, catchUp } = useCatchUp(async () => toForm(await read()))
  const sold = useLoad<ReadonlySet<string>>(async () => new Set(await read()), {
    land: marks => void begin(toForm(marks)),
  })
  async function isCurrent() {
    const form = toForm(sold.value!)
    const answer = await catchUp(form)
    sold.value = new Set(form.marks)
    return answer
  }
  return Object.assign(sold, { isCurrent })
}
