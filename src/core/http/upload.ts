import { request } from './request'

/** A stored file. */
export interface UploadResult {
  id: string
  fileType: string
}

/** Sends the file at `filePath` as the form field "file". Some servers answer a record, some its JSON text. */
export async function upload<Answer = UploadResult>(path: string, filePath: string, params?: object): Promise<Answer> {
  const { data } = await request<Answer | string>({ url: path, method: 'upload', params, filePath, name: 'file' })
  return typeof data === 'string' ? JSON.parse(data) : data
}
