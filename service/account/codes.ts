import { randomInt } from 'node:crypto'
import { MINUTE } from '@/core/date'
import { refuse } from '../core/refusal'

const KEPT = 50

interface SentCode {
  tenantId: string
  mobileNo: string
  code: string
  /** What it is good for: "" for signing in and for a new number, "update_pwd", "bind". */
  type: string
  time: number
  used?: boolean
}

/** Nothing is really sent: the codes stand in the log and on the simulated phone. */
export const sent: SentCode[] = []

export function sendCode(tenantId: string, mobileNo: string, type: string) {
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  sent.unshift({ tenantId, mobileNo, code, type, time: Date.now() })
  sent.length = Math.min(sent.length, KEPT)
  console.log(`SMS to ${mobileNo}: ${code}`)
}

/** A code is good once, for the enterprise, number and purpose that it was sent for. */
export function useCode(tenantId: string, mobileNo: string, type: string, code: string) {
  const found = sent.find(
    one =>
      !one.used && one.tenantId === tenantId && one.mobileNo === mobileNo && one.type === type && one.code === code,
  )
  if (!found || found.time < Date.now() - 10 * MINUTE) return refuse('验证码错误或已失效')
  found.used = true
}
