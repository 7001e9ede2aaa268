/** The body of every reply of the service. */
export interface ApiEnvelope<Data = unknown> {
  /** 200 is success. */
  code: number
  message?: string
  data: Data
}

/** A page of a list, with its totals and whatever else the service says about the whole list. */
export interface Paged<Row, Header = Record<string, number>> extends ApiEnvelope<Row[]> {
  /** Where the service does not count its pages, the number of rows tells how far they go. */
  header: { 'X-Total-Page'?: number; 'X-Total-Count': number } & Header
}

export interface PageQuery {
  /** From 0. */
  page: number
  size: number
}
