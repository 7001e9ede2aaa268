import { request } from './request'
import type { ApiEnvelope, PageQuery, Paged } from './types'

/*
 * Endpoints are declared, not programmed: `getShops: get<{ tenantId: string }, ShopInfo[]>('/api/shops')` is one action
 * of a store. Without a question type it takes no argument.
 */

const data = <Data>(envelope: ApiEnvelope<Data>) => envelope?.data

export const get =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, params: question as object }).then(data)

export const post =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, method: 'post', data: question }).then(data)

/** The id ends the path. */
export const postId =
  <Answer = unknown>(url: string) =>
  (id: string) =>
    request<Answer>({ url: url + encodeURIComponent(id), method: 'post' }).then(data)

export const putId =
  <Answer = unknown>(url: string) =>
  (id: string) =>
    request<Answer>({ url: url + encodeURIComponent(id), method: 'put' }).then(data)

/** For a list that comes in pages: the answer keeps its totals. */
export const getPage =
  <Question, Row>(url: string) =>
  (question: Question & Partial<PageQuery>) =>
    request<Row[]>({ url, params: question as object }) as Promise<Paged<Row>>

/** For the few callers that read more of the envelope than its data. */
export const getEnvelope =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, params: question as object })

export const postEnvelope =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, method: 'post', data: question })
