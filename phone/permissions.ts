/*
 * Simulates the system's permission questions for the app, the camera and the photo album. Answers
 * are remembered in `settings.permissions`, which `permit` consults before it asks, so a decision
 * made in one place holds in the others.
 */
import type { Shell } from '@/core/shell'
import { ask } from './layer'
import { note, set, settings } from './settings'

const [ALLOW, REFUSE, REFUSE_FOR_GOOD] = ['允许', '拒绝', '拒绝且不再询问']
const CAMERA = 'android.permission.CAMERA'
/** Android 13 has done away with it: nobody is asked, and the answer is true. */
const GONE = 'android.permission.READ_EXTERNAL_STORAGE'

/**
 * Three states: true is allowed, false is refused for good, and undefined means that the question
 * is still open.
 */
const decided = (permission: string) => permission === GONE || settings.permissions[permission]

async function permit(permission: string, tip: string) {
  const known = decided(permission)
  if (known !== undefined) return known ? ALLOW : REFUSE_FOR_GOOD
  const answer = await ask('“岚络”申请权限', [ALLOW, REFUSE, REFUSE_FOR_GOOD], tip)
  // A plain refusal isn't stored, so the next request asks again.
  if (answer !== REFUSE) set({ permissions: { ...settings.permissions, [permission]: answer === ALLOW } })
  return answer
}

export const permissions: Shell['permissions'] = {
  has: async permission => decided(permission) ?? false,
  async request(permissions, tip = '') {
    // Asks one after another and stops at the first refusal; the permissions after it stay
    // undecided.
    for (const permission of permissions) if ((await permit(permission, tip)) !== ALLOW) return false
    return true
  },
}

export const camera: Shell['camera'] = {
  isAuthorized: () => permissions.has(CAMERA),
  async requestAuthorization() {
    const answer = await permit(CAMERA, '使用相机')
    return answer === ALLOW ? 'GRANTED' : answer === REFUSE ? 'DENIED_ONCE' : 'DENIED_ALWAYS'
  },
  async openSettings() {
    // The way back from a refusal for good: it overwrites the stored false, which `permit` would
    // otherwise go on returning without a question.
    if ((await ask('系统设置', ['允许使用相机', '返回'])) !== '返回')
      set({ permissions: { ...settings.permissions, [CAMERA]: true } })
  },
}

export const photos: Shell['photos'] = {
  async save(base64, format) {
    // Android has asked before; an iPhone asks now.
    if (settings.platform === 'iOS' && (await permit('photos', '把图片存入相册')) !== ALLOW) throw '用户拒绝访问'
    note('存入相册', '', `data:image/${format};base64,${base64}`)
  },
}
