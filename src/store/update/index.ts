import { defineStore } from 'pinia'
import { get, getPage, postEnvelope, type UploadResult } from '@/core/http'
import type { ReleaseNote, UpdateInfo, UpdateQuery } from './types'

export const useUpdateStore = defineStore('update', {
  state: () => ({
    /** The release note chosen in the history. */
    updateDetail: undefined as ReleaseNote | undefined,
  }),
  actions: {
    /** Answers nothing while the version is the newest. */
    checkUpdate: get<UpdateQuery, UpdateInfo | undefined>('/sysapi/checkUpdate'),
    updateHis: getPage<{ use: 'ORG'; platform: string }, ReleaseNote>('/sysapi/updateHis/list'),
    /** Stores a cropped picture, given as a data text. */
    giftCertificate: postEnvelope<{ fileBase64: string; fileName: string }, UploadResult>(
      '/api/uploadBase64/giftCertificate',
    ),
    setUpdateDetail(note?: ReleaseNote) {
      this.updateDetail = note
    },
  },
})
