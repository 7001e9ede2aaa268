import { confirm } from './confirm'
import { isAndroidApp, isIOSApp, shell } from './shell'

/** Whether the user has allowed what was asked for. */
export const isGranted = (request: Promise<unknown>) =>
  request.then(
    () => true,
    () => false,
  )

/** Resolves when the camera may be used; rejects with the phone's answer when not. */
export async function reqCameraPermission() {
  const { camera } = shell
  if (!camera) throw new Error('no camera')
  if (await camera.isAuthorized()) return

  const asked = performance.now()
  const answer = await camera.requestAuthorization()
  if (answer === 'GRANTED' || answer.startsWith('authorized')) return

  // So quick an answer comes without a prompt: only the settings can change it now.
  const unprompted = performance.now() - asked <= 1000
  if (answer === 'DENIED_ALWAYS' && unprompted) {
    const message = '你已禁止授予岚络 相机及存储 权限，可能会造成功能不可用，如需使用请到设置里授予权限。'
    if (await confirm(message, { confirmButtonText: '去设置' })) await camera.openSettings()
  }
  throw answer
}

/** Android only; an iPhone asks by itself when the time comes. `permissions` are full names, `tip` tells the reason. */
export async function requestPermission(permissions: string[], tip: string) {
  if (isIOSApp()) return
  if (!(await shell.permissions?.request(permissions, tip))) throw new Error('refused: ' + permissions)
}

/** Whether the scanner may open; elsewhere the phone asks by itself. */
export const mayScan = async () =>
  !isAndroidApp() || isGranted(requestPermission(['android.permission.CAMERA'], '需要使用相机权限来扫码描并识别二维码'))

export const reqExternalStoragePermission = () =>
  requestPermission(['android.permission.READ_EXTERNAL_STORAGE'], '需要获取存储权限')

/** Asks for what is missing, one by one, and goes on whatever the user answers. */
export async function checkAndRequestPermissions<Value>(
  permissions: string[],
  success: (value: Value) => void,
  value: Value,
  failure: (error: unknown) => void,
) {
  const plugin = shell.permissions
  try {
    if (plugin) for (const one of permissions) if (!(await plugin.has(one))) await plugin.request([one])
  } catch (error) {
    return failure(error)
  }
  success(value)
}
