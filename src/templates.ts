import type { App } from 'vue'
import { formatDate as fmtDate } from '@/core/date'
import { navigation } from '@/core/mapApps'
import { returnSetScroll } from '@/core/router'
import * as text from '@/core/text'
import { Enum, getDescByValue } from '@/enums'
import { useCommonStore } from '@/store/common'
import { getAvatar, getMediaSrc, previewPictures } from '@/store/common/media'
import { goTo, may, withRight } from '@/store/session/rights'
import { useToastStore, type ToastRequest } from '@/store/toast'

/** What templates may use by name, without an import; those of the start and of the sign-in page may not. */
const members = {
  ...text,
  fmtDate,
  getAvatar,
  getMediaSrc,
  goTo,
  may,
  withRight,
  navigation,
  previewPictures,
  returnSetScroll,
  showToast: (request: ToastRequest) => useToastStore().showToast(request),
  $enum: { ...Enum, getDescByValue },
  get realmName() {
    return useCommonStore().realmName
  },
  get hidBottomButton() {
    return useCommonStore().hidBottomButton
  },
}

type Members = typeof members

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the way to add members to templates
  interface ComponentCustomProperties extends Members {}
}

export function installMembers(app: App) {
  Object.defineProperties(app.config.globalProperties, Object.getOwnPropertyDescriptors(members))
}
