/** An answer that tells the user why not. */
export class Refusal extends Error {
  /** The envelope's code. */
  readonly code: number
  /** The HTTP status: a refusal is a reply like any other, so it is 200 as a rule. */
  readonly status: number

  constructor(message: string, code = 400, status = 200) {
    super(message)
    this.code = code
    this.status = status
  }
}

export function refuse(message: string, code?: number, status?: number): never {
  throw new Refusal(message, code, status)
}
