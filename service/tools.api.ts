import { open } from './api'
import { merge, reset } from './core/data'
import { filled, flag, number, oneOf, optional, text, type Field } from './core/fields'
import { mode } from './core/mode'
import { refuse } from './core/refusal'
import { tell } from './core/sockets'

/* What people and tests do to the service from outside. */

open.post('/standin/reset', {}, reset)

const modeFields = {
  delay: optional(number),
  maintenance: optional(flag),
  fail: optional(text),
  empty: optional(flag),
  foreign: optional(flag),
  update: optional(oneOf('', 'optional', 'forced')),
}

/** Changes what is given and answers the whole. */
open.post('/standin/mode', { fields: modeFields }, changes => merge(mode, changes))

const anything: Field<unknown> = value => value

open.post(
  '/standin/socket',
  { fields: { socketId: filled, message: anything } },
  ({ socketId, message }) => void (tell(socketId, message) || refuse('没有这个连接')),
)
