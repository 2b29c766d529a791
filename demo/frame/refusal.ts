import type { ApiState } from '../../src/api/records'

export class Refusal extends Error {
  readonly state: ApiState
  readonly data: unknown

  constructor(message: string, state: ApiState, data?: unknown) {
    super(message)
    this.state = state
    this.data = data
  }
}

/** Ends the handler; the app gets the message, and `data`, in a failed envelope. */
export function refuse(message: string, state: ApiState = 'Error', data?: unknown): never {
  throw new Refusal(message, state, data)
}
