import { reactive } from 'vue'
import { confirm } from './confirm'
import { useLoad } from './load'
import { useOverlay } from './overlay'

const isNothing = (value: unknown) => !value && value !== 0
type Parts = Record<string, unknown>

/** What is a number on one side may have been typed on the other ("600.50"), and nothing is written in several ways. */
function isSame(one: unknown, other: unknown): boolean {
  if (isNothing(one) || isNothing(other)) return isNothing(one) && isNothing(other)
  if (typeof one === 'number' || typeof other === 'number') return Number(one) === Number(other)
  if (typeof one !== 'object' || typeof other !== 'object') return one === other
  return Object.keys({ ...one, ...other }).every(key => isSame((one as Parts)[key], (other as Parts)[key]))
}

/**
 * Brings into a form what others have changed of its record since it was `shown`. Answers the fields that the user has
 * changed as well, which stay as they are.
 */
export function takeOver<Form extends object>(form: Form, shown: Partial<Form>, now: Partial<Form>) {
  const isAlike = (one: Partial<Form>, other: Partial<Form>) => (key: keyof Form) => isSame(one[key], other[key])
  // What was empty may be missing in the form, and has been filled in since.
  const keys = [...Object.keys(form), ...Object.keys(now).filter(key => !(key in form) && !(key in shown))]
  const changed = (keys as (keyof Form)[]).filter(key => !isAlike(shown, now)(key) && !isAlike(form, now)(key))
  for (const key of changed.filter(isAlike(form, shown))) form[key] = now[key] as Form[typeof key]
  return changed.filter(key => !isAlike(form, now)(key))
}

/**
 * Keeps two people who edit one record from overwriting each other. `read` asks how it is stored now; where both have
 * changed the same, the user decides:
 *
 *   const { begin, catchUp } = useCatchUp(() => store.queryCardDetail({ cardId }))
 *   const form = reactive(begin(record))
 *   const submit = async () => (await catchUp(form)) && save(() => store.updateCard(form))
 */
export function useCatchUp<Form extends object>(read: () => Promise<Form | Partial<Form> | undefined>) {
  const { run, forgetSent } = useOverlay()
  let shown: Partial<Form> | undefined
  /** What the form was last saved as, whether or not anybody has said so: as it stands there, nobody else has changed it. */
  let sent: Partial<Form> = {}
  const copy = (form: Partial<Form>): Partial<Form> => JSON.parse(JSON.stringify(form))

  /** For a form that outlives its screen, this is what `seen` has answered before. */
  function begin<Stored extends Partial<Form> | undefined>(record: Stored) {
    shown = record && copy(record)
    sent = {}
    return record
  }

  /**
   * Whether the form can be saved now, at once; one that began with nothing stored always can. What somebody has insisted
   * on is not asked again: a stock is sold from all the time.
   */
  async function catchUp(form: Form, insisted: (keyof Form)[] = []): Promise<boolean> {
    if (!shown) return true
    const stored = await run('正在核对', async () => (await read()) ?? shown!)
    if (!stored) return false
    forgetSent()
    for (const key of Object.keys(sent) as (keyof Form)[]) if (isSame(sent[key], stored[key])) shown[key] = stored[key]
    const disputed = takeOver(form, shown, stored).filter(key => !insisted.includes(key))
    const words = { confirmButtonText: '仍要保存', cancelButtonText: '查看最新' }
    const isKept = !disputed.length || (await confirm('您填写期间，他人修改了同一内容，仍要保存您填写的吗？', words))
    if (isKept === undefined) return false
    begin(stored) // whoever has left the question is asked again
    if (isKept && disputed.length) return catchUp(form, [...insisted, ...disputed]) // others may have gone on since
    if (isKept) sent = copy(form)
    else for (const key of disputed) form[key] = stored[key] as Form[typeof key]
    return isKept
  }
  return { begin, catchUp, seen: () => shown }
}

/**
 * A stored record that a form loads, shows and saves as a whole:
 *
 *   const hours = useStored(async () => toForm(await store.queryHours({ shopId })))
 *   const submit = async () => (await hours.isCurrent()) && save(() => store.saveHours(hours.value!))
 */
export function useStored<Form extends object>(read: () => Promise<Form | undefined>, options?: { later?: boolean }) {
  const { begin, catchUp } = useCatchUp(read)
  const load = async () => {
    const stored = await read()
    return stored && (reactive(stored) as Form)
  }
  const form = useLoad(load, { ...options, land: begin })
  return Object.assign(form, { begin, isCurrent: () => catchUp(form.value!) })
}
