import type { ApiState } from '../../src/api/records'

export class Refusal extends Error {
  readonly state: ApiState

  constructor(message: string, state: ApiState) {
    super(message)
    this.state = state
  }
}

/** Ends the handler; the app gets the message in a failed envelope. */
export function refuse(message: string, state: ApiState = 'Error'): never {
  throw new Refusal(message, state)
}
