import { isEmpty, isMobile } from '@/core/validate'
import type { Price } from '@/store/goods/types'
import { passwordFault } from '@/store/user/rules'
import { refuse } from './refusal'

/** Reads one field of a question, or refuses the question. */
export type Field<Value> = (value: unknown, name: string) => Value
export type Fields<Question> = { [Name in keyof Question]-?: Field<Question[Name]> }

/** Keeps the declared fields and nothing else. */
export function readFields<Question>(input: Record<string, unknown>, fields: Fields<Question>) {
  const entries = Object.entries<Field<unknown>>(fields)
  return Object.fromEntries(entries.map(([name, field]) => [name, field(input[name], name)])) as Question
}

const wrong = (name: string) => refuse(`参数 ${name} 缺失或不正确`)

/** May be empty, which is also what an absent text becomes. */
export const text: Field<string> = (value, name) =>
  typeof value === 'string' ? value : value === undefined || value === null ? '' : wrong(name)

export const filled: Field<string> = (value, name) => (text(value, name).trim() ? text(value, name) : wrong(name))

/** One, several or none. */
export const texts: Field<string[]> = (value, name) =>
  [value ?? []]
    .flat()
    .map(one => text(one, name))
    .filter(Boolean)

/** Also as digits, which is how queries carry it. */
export const number: Field<number> = (value, name) => {
  const found = typeof value === 'number' || filled(value, name) ? Number(value) : NaN
  return Number.isFinite(found) ? found : wrong(name)
}

/** An amount from a form, which may have been left empty. */
export const figure: Field<number> = (value, name) => (value === undefined || value === '' ? 0 : number(value, name))

/** An amount from a form, where an empty field is not a 0. */
export const price: Field<Price> = value => (isEmpty(value) ? '' : Number(value))

/** Nothing, also as null, stays nothing. */
export const record =
  <Row>(fields: Fields<Row>): Field<Row | undefined> =>
  value =>
    value ? readFields(Object(value), fields) : undefined

/** Records with these fields; none is an empty list. */
export const list =
  <Row>(fields: Fields<Row>): Field<Row[]> =>
  (value, name) =>
    value === undefined ? [] : Array.isArray(value) ? value.map(row => readFields(Object(row), fields)) : wrong(name)

export const flag: Field<boolean> = value => value === true || value === 'true' || value === '1'

export const oneOf =
  <Value extends string>(...values: Value[]): Field<Value> =>
  (value, name) =>
    values.find(one => one === value) ?? wrong(name)

/** Records whose own fields are taken as they come; absent ones are none. */
export const records =
  <Row extends object>(): Field<Row[]> =>
  (value, name) =>
    value === undefined || value === null
      ? []
      : Array.isArray(value) && value.every(row => row && typeof row === 'object')
        ? value
        : wrong(name)

export const optional =
  <Value>(field: Field<Value>): Field<Value | undefined> =>
  (value, name) =>
    value === undefined ? undefined : field(value, name)

export const upload: Field<File> = (value, name) => (value instanceof File ? value : wrong(name))

export const mobile: Field<string> = (value, name) =>
  isMobile(text(value, name)) ? text(value, name) : refuse('请正确输入11位手机号')

export const newPassword: Field<string> = (value, name) => {
  const password = text(value, name)
  const fault = passwordFault(password, '密码长度为6-12位')
  return fault ? refuse(fault) : password
}
