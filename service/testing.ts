import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, vi } from 'vitest'
import type { LoginRecord } from '@/store/user/types'
import { demonstration } from './account/people.seed'
import { start } from './server'

/* A service with the demonstration data for the tests of one file, which import it from here. */

process.env.DATA = mkdtempSync(join(tmpdir(), 'service-'))
vi.spyOn(console, 'log').mockImplementation(() => {})
// Patient, since the machine may be busy: only a failure waits as long.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 })

export let service: Awaited<ReturnType<typeof start>>
beforeAll(async () => {
  service = await start({ port: 0 })
})
afterAll(async () => {
  await service.stop()
  rmSync(process.env.DATA!, { recursive: true })
})

export async function restart() {
  await service.stop()
  service = await start({ port: 0 })
}

export interface Answer<Data> {
  code: number
  message: string
  data: Data
  header: Record<string, number>
}

export async function ask<Data = unknown>(
  path: string,
  body?: object | string,
  token = '',
  method = body ? 'POST' : 'GET',
) {
  const reply = await fetch(service.address + path, {
    method,
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: typeof body === 'object' ? JSON.stringify(body) : body,
  })
  return (await reply.json()) as Answer<Data>
}

export const signIn = async (username = demonstration.mobileNo, tenantName = demonstration.tenantName) =>
  (await ask<LoginRecord>('/api/transfer/tenantUser/login', { tenantName, username, password: 'abc123' })).data

/** A signed-in clerk's questions: the owner's, unless another is named. */
export async function clerk(username?: string, tenantName?: string) {
  const { token } = await signIn(username, tenantName)
  return {
    get: <Data = unknown>(path: string, query: Record<string, string> = {}) =>
      ask<Data>(`${path}?${new URLSearchParams(query)}`, undefined, token),
    post: <Data = unknown>(path: string, body: object = {}) => ask<Data>(path, body, token),
  }
}
