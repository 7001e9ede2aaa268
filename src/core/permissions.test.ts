/*
 * Runs the permission requests against a fake phone: each test puts the parts it needs into the
 * shared `shell` object, and the code under test reads them from there when it is called. Fake
 * timers decide how long the camera prompt takes, and a mocked `confirm` answers for the user. All
 * parts are taken out again after each test, so a test starts with an empty shell.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { confirm } from './confirm'
import { checkAndRequestPermissions, reqCameraPermission, reqExternalStoragePermission } from './permissions'
import { shell, type CameraRight, type Shell } from './shell'

type Answer = Awaited<ReturnType<CameraRight['requestAuthorization']>>

vi.mock('./confirm', () => ({ confirm: vi.fn() }))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.mocked(confirm).mockReset()
  for (const part of Object.keys(shell)) delete shell[part as keyof Shell]
})

describe('the camera', () => {
  function phone(answer: Answer, after: number) {
    const camera = {
      isAuthorized: async () => false,
      requestAuthorization: () => new Promise<Answer>(resolve => setTimeout(resolve, after, answer)),
      openSettings: vi.fn(async () => {}),
    }
    shell.camera = camera
    return camera
  }
  async function ask() {
    // Both outcomes are handled before the timers run: awaiting first would hang, since the answer
    // hangs on a fake timer.
    const asked = reqCameraPermission().then(
      () => 'granted',
      (error: unknown) => error,
    )
    await vi.runAllTimersAsync()
    return asked
  }

  it.each<Answer>(['GRANTED', 'authorized_when_in_use', 'authorized'])('is granted by "%s"', async answer => {
    phone(answer, 3000)
    expect(await ask()).toBe('granted')
  })

  // The limit of 1000 ms is inclusive: an answer after 1000 counts as unprompted, one after 1001
  // does not. `DENIED_ONCE` is quick too, but never leads to the settings.
  it.each<[string, Answer, number, boolean]>([
    ['refused for good earlier', 'DENIED_ALWAYS', 1000, true],
    ['refused for good just now', 'DENIED_ALWAYS', 1001, false],
    ['refused this time', 'DENIED_ONCE', 10, false],
  ])('%s: leads to the settings or not', async (_, answer, after, leads) => {
    // The user agrees in each row, so only the answer and its delay decide whether the settings
    // open.
    vi.mocked(confirm).mockResolvedValue(true)
    const camera = phone(answer, after)
    expect(await ask()).toBe(answer)
    expect(camera.openSettings).toHaveBeenCalledTimes(leads ? 1 : 0)
  })

  it('stays refused when the user does not want the settings', async () => {
    vi.mocked(confirm).mockResolvedValue(false)
    const camera = phone('DENIED_ALWAYS', 10)
    expect(await ask()).toBe('DENIED_ALWAYS')
    expect(camera.openSettings).not.toHaveBeenCalled()
  })

  // No camera was put into the shell, so the rejection is an `Error` instead of a phone's answer.
  it('is refused in a browser', async () => expect(await ask()).toBeInstanceOf(Error))
})

// On iOS the function returns before it asks the plugin, so the refusal there changes nothing.
it.each([
  ['Android', true, true],
  ['Android', false, false],
  ['iOS', false, true],
] as const)('storage on %s, where the user says %s', async (platform, answer, granted) => {
  shell.device = { platform, uuid: '1' }
  shell.permissions = { has: async () => false, request: async () => answer }
  const settled = await reqExternalStoragePermission().then(
    () => true,
    () => false,
  )
  expect(settled).toBe(granted)
})

it('asks for the missing permissions only and goes on after a refusal', async () => {
  const request = vi.fn(async () => false)
  shell.permissions = { has: async name => name === 'held', request }
  const success = vi.fn()
  await checkAndRequestPermissions(['a', 'held', 'b'], success, 'value', vi.fn())
  // One call per missing name, without a tip. A refusal resolves to false here and does not throw,
  // so 'b' still gets its turn.
  expect(request.mock.calls).toEqual([[['a']], [['b']]])
  expect(success).toHaveBeenCalledExactlyOnceWith('value')
})
