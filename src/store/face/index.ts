import { defineStore } from 'pinia'
import { post } from '@/core/http'

/** Faces by which members pay. */
export const useFaceStore = defineStore('face', {
  actions: {
    /** `url` is a file id. */
    entryStudentFace: post<{ memberId: string; url: string }>('/api/face/entryStudentFace'),
    /** Stores a picture that the page itself has made: a data URL. */
    uploadFace: post<{ fileBase64: string; fileName: string }, { id: string }>('/api/uploadBase64/entry'),
  },
})
