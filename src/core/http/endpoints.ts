import { readTotals } from './reading'
import { request } from './request'
import type { ApiEnvelope, PageQuery, Paged } from './types'

/*
 * Endpoints are declared, not programmed: `getShops: getList<{ tenantId: string }, ShopInfo>('/api/shops')` is one
 * action of a store. Without a question type it takes no argument.
 */

interface Manner {
  /** A question that nobody has asked for just now, as a poll: its failure neither speaks nor covers the screen. */
  quiet?: boolean
}

const data = <Data>(envelope: ApiEnvelope<Data>) => envelope?.data

/** Some services answer an empty list with nothing at all. */
const rows = <Row>(found?: Row[]): Row[] => (Array.isArray(found) ? found : [])

const send =
  (method: 'post' | 'put') =>
  <Question = void, Answer = unknown>(url: string, manner?: Manner) =>
  (question: Question) =>
    request<Answer>({ url, method, data: question, ...manner }).then(data)

/** The id ends the path, and nothing is sent besides. */
const sendId =
  (method: 'post' | 'put') =>
  <Answer = unknown>(url: string) =>
  (id: string) =>
    request<Answer>({ url: url + encodeURIComponent(id), method }).then(data)

export const get =
  <Question = void, Answer = unknown>(url: string, manner?: Manner) =>
  (question: Question) =>
    request<Answer>({ url, params: question as object, ...manner }).then(data)

export const post = send('post')
export const put = send('put')
export const postId = sendId('post')
export const putId = sendId('put')

/** For a list that comes whole. */
export const getList =
  <Question = void, Row = unknown>(url: string) =>
  (question: Question) =>
    request<Row[]>({ url, params: question as object }).then(answer => rows(answer?.data))

/** For a list that comes in pages: the answer keeps its totals, and whatever else lies beside them. */
export const getPage =
  <Question, Row, Header = Record<string, number>>(url: string) =>
  async (question: Question & Partial<PageQuery>): Promise<Paged<Row, Header>> => {
    const answer = (await request<Row[]>({ url, params: question as object })) as
      Partial<Paged<Row, Header>> | undefined
    // A page without totals is the last one.
    const header = { 'X-Total-Count': 0, ...readTotals(answer?.header) }
    return { code: 200, ...answer, data: rows(answer?.data), header: header as Paged<Row, Header>['header'] }
  }

/** The same where the rows and their total lie in the answer's data. */
export const getPageInData =
  <Question, Row>(url: string) =>
  async (question: Question & Partial<PageQuery>): Promise<Paged<Row>> => {
    const answer = await request<{ list?: Row[]; total?: number }>({ url, params: question as object })
    return { code: 200, data: rows(answer?.data?.list), header: { 'X-Total-Count': answer?.data?.total ?? 0 } }
  }

/** For the few callers that read more of the envelope than its data. */
export const getEnvelope =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, params: question as object })

export const postEnvelope =
  <Question = void, Answer = unknown>(url: string) =>
  (question: Question) =>
    request<Answer>({ url, method: 'post', data: question })

/** The id ends the path, and the caller reads more than the answer's data. */
export const postIdEnvelope =
  <Answer = unknown>(url: string) =>
  (id: string) =>
    request<Answer>({ url: url + encodeURIComponent(id), method: 'post' })
