/*
 * Lists the sent codes, newest first, without their enterprise or whether they were used.
 */
import { open } from '../api'
import { sent } from './codes'

open.get('/standin/sms', {}, () => sent.map(({ mobileNo, code, type, time }) => ({ mobileNo, code, type, time })))
