/** An answer that isn't a success, thrown from wherever it becomes clear. It leaves nothing of the call behind. */
export class Refusal extends Error {
  readonly status: number
  readonly detail: string | object

  constructor(status: number, detail: string | object) {
    super(typeof detail === 'string' ? detail : JSON.stringify(detail))
    this.status = status
    this.detail = detail
  }
}

/** What a call gives back when the app shall see that something new came to be: 201 in place of 200. */
export class Created {
  readonly body: object

  constructor(body: object = {}) {
    this.body = body
  }
}

export const json = (text: string, status = 200) =>
  new Response(text, { status, headers: { 'Content-Type': 'application/json; charset=utf-8' } })
