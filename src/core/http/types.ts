/** The body of every reply of the service. */
export interface ApiEnvelope<Data = unknown> {
  /** 200 is success. */
  code: number
  message?: string
  data: Data
}

/** A page of a list, with its totals. */
export interface Paged<Row> extends ApiEnvelope<Row[]> {
  header: { 'X-Total-Page': number; 'X-Total-Count': number } & Record<string, number>
}

export interface PageQuery {
  /** From 0. */
  page: number
  size: number
}
