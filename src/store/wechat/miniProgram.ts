import { reqExternalStoragePermission } from '@/core/permissions'
import { shell } from '@/core/shell'
import { getMediaSrc } from '@/store/common/media'
import { useTenantStore } from '@/store/tenant'

interface SharedPage {
  /** The page's path in the mini program, such as "/pagesCoupon/bagReceive/index". */
  page: string
  /** What the page is opened with, besides the enterprise; the mini program reads it unescaped. */
  query: Record<string, string>
  title: string
  /** WeChat wants one, and shows it nowhere. */
  description?: string
  /** A file id or an address. */
  picture?: string
}

const { MINI_PROGRAM_ID: userName, MINI_PROGRAM_WEB_PAGE: webpageUrl } = import.meta.env

/**
 * Sends a page of the customers' mini program into a chat that the user chooses. Nobody hears how that ends. Where there
 * is no WeChat, or the phone does not allow it, nothing happens, and the answer is false.
 */
export async function shareToMiniProgram({
  page,
  query,
  picture,
  description = 'This is description.',
  title,
}: SharedPage) {
  const values = Object.entries({ ...query, tenantId: useTenantStore().info.id })
  const path = `${page}?${values.map(pair => pair.join('=')).join('&')}`
  let isOffered = false
  try {
    await reqExternalStoragePermission()
    isOffered = !!shell.wechat
    await shell.wechat?.share({ userName, webpageUrl, path, title, description, picture: getMediaSrc(picture) })
  } catch (reason) {
    console.warn(reason)
  }
  return isOffered
}
