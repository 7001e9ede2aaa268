import type { FieldRule, FormInstance } from 'vant'

/** Rules of the kit's fields; a field shows the message of the first one that fails. */
export const required = (message: string): FieldRule => ({ required: true, message })

export const must = (test: (text: string) => boolean, message: string): FieldRule => ({
  validator: (text: string) => test(text) || message,
})

/** For rules that choose their message: `fault` answers what is wrong, or nothing. */
export const without = (fault: (text: string) => string | undefined): FieldRule => ({
  validator: (text: string) => fault(text) ?? true,
})

/**
 * The `maxlength` of a field for something stored, which may be longer than what may be typed: the kit cuts it as soon as
 * it shows, and the next save would lose the rest.
 */
export const roomFor = (stored: string | null | undefined, limit: number) => Math.max(limit, stored?.length ?? 0)

/** The `formatter` of such a field: the kit formats too as soon as it shows, but what is there stays until somebody types. */
export const whenTyped =
  (current: string | number | null | undefined, format: (text: string) => string) => (text: string) =>
    text === String(current ?? '') ? text : format(text)

/** Checks only the named fields, as before an SMS code is sent. */
export async function passes(form: FormInstance | null, ...fields: string[]) {
  form!.resetValidation()
  return form!.validate(fields).then(
    () => true,
    () => false,
  )
}
