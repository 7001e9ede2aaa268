import { isAndroidApp, isIOSApp, shell } from './shell'

export type MapApp = 'bdmap' | 'gdmap' | 'qqmap'

export interface Place {
  address: string
  /** GCJ-02, for Amap and Tencent. */
  lat: number
  lng: number
  /** BD-09, for Baidu. */
  bdLat: number
  bdLng: number
}

/** An address whose values stay values: a customer's "&" or "#" must not change the route. */
const uri = (texts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw({ raw: texts }, ...values.map(value => encodeURI(String(value)).replace(/[&#+]/g, encodeURIComponent)))

const IOS: Record<MapApp, (place: Place) => string> = {
  bdmap: ({ address, bdLat, bdLng }) =>
    // Baidu splits the destination at "|", escaped or not.
    uri`baidumap://map/direction?origin=${'{{我的位置}}'}&destination=${`latlng:${bdLat},${bdLng}|name=${address.replaceAll('|', ' ')}`}&mode=driving&coord_type=bd09ll`,
  gdmap: ({ address, lat, lng }) =>
    uri`iosamap://navi?sourceApplication=${'导航功能'}&backScheme=qors&lat=${lat}&lon=${lng}&keywords=${address}&dev=0&style=2`,
  qqmap: ({ address, lat, lng }) =>
    uri`qqmap://map/routeplan?type=drive&fromcoord=CurrentLocation&to=${address}&tocoord=${lat},${lng}&dev=0&style=2`,
}

const OURS = import.meta.env.ANDROID_PACKAGE

const ANDROID: Record<MapApp, { package: string; address: (place: Place) => string }> = {
  bdmap: {
    package: 'com.baidu.BaiduMap',
    address: ({ address, bdLat, bdLng }) =>
      uri`baidumap://map/navi?location=${bdLat},${bdLng}&query=${address}&coord_type=bd09ll&src=${OURS}`,
  },
  gdmap: {
    package: 'com.autonavi.minimap',
    address: ({ address, lat, lng }) =>
      uri`androidamap://navi?sourceApplication=appname&lat=${lat}&lon=${lng}&keywords=${address}&dev=0&style=2&sourceApplication=${OURS}`,
  },
  qqmap: {
    package: 'com.tencent.map',
    address: ({ address, lat, lng }) =>
      uri`qqmap://map/routeplan?type=drive&to=${address}&tocoord=${lat},${lng}&coord_type=bd09ll&src=${OURS}`,
  },
}

const intent = (app: MapApp, place: Place) => ({
  action: 'ACTION_VIEW',
  category: 'CATEGORY_DEFAULT',
  type: 'text/css',
  package: ANDROID[app].package,
  uri: ANDROID[app].address(place),
  flags: ['FLAG_ACTIVITY_CLEAR_TOP', 'FLAG_ACTIVITY_CLEAR_TASK'],
  intentstart: 'startActivity',
})

const NAMES = [
  { action: 'bdmap', name: '百度地图', scheme: 'baidumap://' },
  { action: 'qqmap', name: '腾讯地图', scheme: 'qqmap://' },
  { action: 'gdmap', name: '高德地图', scheme: 'iosamap://' },
] as const

/** Tells each map app that is on the phone, as the phone answers. */
export function findMapApps(found: (app: { action: MapApp; name: string }) => void) {
  if (!isIOSApp() && !isAndroidApp()) return
  for (const { action, name, scheme } of NAMES)
    void shell.launcher?.isInstalled(isIOSApp() ? scheme : ANDROID[action].package).then(
      isThere => isThere && found({ action, name }),
      () => {}, // then it is not there
    )
}

/** Finds an address in a browser, for phones without a map app. */
export const searchAddress = (keyword: string) =>
  `https://uri.amap.com/search?${new URLSearchParams({
    keyword,
    city: '',
    view: 'list',
    src: 'myApp',
    coordinate: 'gaode',
    callnative: '0',
  })}`

/** Opens a map app with the route to the place. */
export async function navigation(app: MapApp, place: Place) {
  if (!isIOSApp() && !isAndroidApp()) return
  try {
    await shell.launcher?.start(isIOSApp() ? IOS[app](place) : intent(app, place))
  } catch (error) {
    const { showDialog } = await import('./dialogs')
    await showDialog({ message: error instanceof Error ? error.message : String(error) })
  }
}
