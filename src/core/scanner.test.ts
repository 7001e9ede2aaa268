/*
 * Runs `useScanner` inside a kept-alive component, so that closing and hiding the screen reach it
 * as they do in the app. Most of it is tried over a camera whose answers the test settles by hand.
 * The last case uses the camera behind the page instead, over a fake phone whose `show` ends when
 * the test says so.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, KeepAlive, h, nextTick, ref } from 'vue'
import { useScanner } from './scanner'

/** Its camera is on once the test says so. */
const phone = vi.hoisted(() => {
  const phone = { isOn: false, show: () => {} }
  const done = async () => {}
  const scanner = {
    // Each call puts its own resolver into `phone.show`, so a test that needs an earlier one must
    // save it first.
    show: () => new Promise<void>(resolve => (phone.show = () => resolve(void (phone.isOn = true)))),
    hide: async () => void (phone.isOn = false),
    scan: async () => 'code',
    light: done,
    destroy: done,
  }
  Object.assign(window, { shell: { scanner } })
  return phone
})

/** Answers when the test says so. */
let read: { resolve: (text: string) => void; reject: (error: Error) => void }
const camera = {
  read: vi.fn(() => new Promise<string>((resolve, reject) => (read = { resolve, reject }))),
  stop: vi.fn(async () => {}),
}
// Clears the counted calls but keeps the implementations.
afterEach(vi.clearAllMocks)

const shown = ref(true)
function open(use = () => useScanner(camera)) {
  shown.value = true
  let scanner!: ReturnType<typeof useScanner>
  const Screen = defineComponent(() => {
    scanner = use()
    return () => null
  })
  // Rendering null inside `KeepAlive` deactivates the screen without unmounting it, which is how
  // `shown` hides it.
  const app = mount(() => h(KeepAlive, () => (shown.value ? h(Screen) : null)))
  return { app, scanner }
}

it('answers one code after another through the same camera, which is let go once', async () => {
  const { app, scanner } = open()
  for (const text of ['a', 'b']) {
    const code = scanner.scan()
    read.resolve(text)
    expect(await code).toBe(text)
    // A code that was read ends neither the scanning nor the hold on the camera.
    expect(scanner.isScanning.value).toBe(true)
  }
  scanner.stop()
  // Unmounting stops once more, which does nothing as `isScanning` is false already.
  app.unmount()
  expect(camera.stop).toHaveBeenCalledOnce()
})

it.each<[string, (opened: ReturnType<typeof open>) => unknown]>([
  ['called off', ({ scanner }) => scanner.stop()],
  ['on a screen that is closed', ({ app }) => app.unmount()],
  ['on a screen that is hidden', () => (shown.value = false)],
])('a scan %s lets the camera go, and whatever it says then is nothing', async (_, end) => {
  const opened = open()
  const code = opened.scanner.scan()
  end(opened)
  await nextTick()
  expect([opened.scanner.isScanning.value, camera.stop.mock.calls.length]).toEqual([false, 1])
  // The turn has moved on by now, so the late error is swallowed and the scan answers undefined.
  read.reject(new Error('taken away'))
  expect(await code).toBeUndefined()
})

it('a camera that fails is let go, and says why', async () => {
  const { app, scanner } = open()
  const code = scanner.scan()
  read.reject(new Error('无法打开相机'))
  await expect(code).rejects.toThrow('无法打开相机')
  expect([scanner.isScanning.value, camera.stop.mock.calls.length]).toEqual([false, 1])
  app.unmount()
  // A closed screen gets its answer before the camera is touched, so `read` stays at one call.
  expect(await scanner.scan()).toBeUndefined()
  expect(camera.read).toHaveBeenCalledOnce()
})

it('a camera that is on only after it was let go goes off, unless somebody else reads by then', async () => {
  const { scanner } = open(useScanner)
  void scanner.scan()
  scanner.stop()
  // `stop` has hidden the camera before it was on. When it shows after all, `read` finds no reader
  // and hides it again.
  phone.show()
  await flushPromises()
  expect(phone.isOn).toBe(false)

  void scanner.scan()
  const showLate = phone.show
  scanner.stop()
  const code = open(useScanner).scanner.scan()
  phone.show()
  // The first scan's camera comes on late, but the second scan is the reader by then, so the first
  // neither hides it nor reads a code.
  showLate()
  expect(await code).toBe('code')
  expect(phone.isOn).toBe(true)
})
