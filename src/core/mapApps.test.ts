/*
 * Checks that an address full of separators reaches each map app as one value, that a failed start
 * is shown, and that the installed apps are found. `opened` sets the platform, calls `navigation`
 * and takes apart what the launcher's `start` was given. `shell.launcher` is set before each test,
 * and the device and the recorded calls are cleared after it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { showDialog } from './dialogs'
import { findMapApps, navigation, searchAddress, type MapApp } from './mapApps'
import { shell, type AndroidIntent } from './shell'

vi.mock('./dialogs', () => ({ showDialog: vi.fn() }))

/**
 * The two pairs of coordinates differ, so that a mix-up between Baidu and the others shows.
 */
const place = { address: '1#楼 A&B|name=x&lat=0', lat: 45.1, lng: 126.2, bdLat: 45.3, bdLng: 126.4 }
const start = vi.fn<(target: string | AndroidIntent) => Promise<void>>(async () => {})

beforeEach(() => void (shell.launcher = { isInstalled: async () => true, start }))
afterEach(() => {
  // `opened` reads the first recorded call, which would otherwise be that of an earlier test. The
  // rejection set below must go too.
  start.mockReset()
  delete shell.device
})

/** As the map app reads it: split first, then decoded. */
async function opened(platform: 'iOS' | 'Android', app: MapApp) {
  shell.device = { platform, uuid: '1' }
  await navigation(app, place)
  const target = start.mock.calls[0][0]
  const [path, query] = (typeof target === 'string' ? target : target.uri).split('?')
  // Each pair is split at its first "=" only, because `encodeURI` leaves "=" as it is: "to=name=x"
  // gives "to" and "name=x". An escaped "&" is still "%26" here and splits nothing.
  const values = query.split('&').map(pair => pair.split(/=(.*)/).slice(0, 2).map(decodeURIComponent))
  return { path, ...Object.fromEntries(values) }
}

it.each([
  ['iOS', 'bdmap', { destination: 'latlng:45.3,126.4|name=1#楼 A&B name=x&lat=0', origin: '{{我的位置}}' }],
  ['iOS', 'gdmap', { keywords: place.address, lat: '45.1', lon: '126.2' }],
  ['iOS', 'qqmap', { to: place.address, tocoord: '45.1,126.2' }],
  ['Android', 'bdmap', { query: place.address, location: '45.3,126.4' }],
  ['Android', 'gdmap', { keywords: place.address, lat: '45.1', lon: '126.2' }],
  ['Android', 'qqmap', { to: place.address, tocoord: '45.1,126.2' }],
] as const)('%s, %s: the address stays text', async (platform, app, values) => {
  expect(await opened(platform, app)).toMatchObject(values)
})

it('shows why a map app did not start', async () => {
  // A plain text instead of an `Error`, so the message has to come from `String(error)`.
  start.mockRejectedValue('Activity not found')
  await opened('Android', 'qqmap')
  expect(showDialog).toHaveBeenCalledWith({ message: 'Activity not found' })
})

it.each([
  ['iOS', ['baidumap://', 'iosamap://'], ['百度地图', '高德地图']],
  ['Android', ['com.tencent.map'], ['腾讯地图']],
] as const)('%s: %o are there', async (platform, installed, names) => {
  shell.device = { platform, uuid: '1' }
  // A missing app rejects rather than answering false, and must not keep the others from being
  // found.
  const isInstalled = async (app: string) => installed.some(one => one === app) || Promise.reject(new Error(app))
  shell.launcher = { isInstalled, start }
  const found: string[] = []
  findMapApps(({ name }) => found.push(name))
  // `findMapApps` returns before the launcher has answered.
  await vi.waitFor(() => expect(found).toEqual(names))
})

it('an address that is searched stays one value', () =>
  expect(new URL(searchAddress(place.address)).searchParams.get('keyword')).toBe(place.address))
