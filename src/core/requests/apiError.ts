import type { ApiState } from '@/api/records'
import { showToast, UnsentError } from '@/platform'
import { t } from '../locale'

/** What a failed call rejects with: a refusing envelope, or a record of the same shape. */
export interface ApiError<Data = unknown> {
  State: ApiState | 'NetWorkError' | 'TimeOut'
  Message: string
  Data?: Data | null
  /**
   * No answer came: the line broke, it took too long, or the server is out of reach for the one that answered.
   * A server that was asked to write may have done so, but not where the phone knew of no line ("unsent").
   */
  Unanswered?: 'read' | 'write' | 'unsent'
}

/** Whether a load has failed, and why where that is known. */
export type LoadFailure = boolean | ApiError

const STATES = {
  400: 'BadRequest',
  401: 'Unauthorized',
  403: 'Forbidden',
  404: 'NotFound',
  500: 'InternalServerError',
} as const

export function statusToError(status: number): ApiError {
  if (!(status in STATES)) {
    return { State: 'NetWorkError', Message: t('request.error.network.code', { code: status }), Data: null }
  }
  const State = STATES[status as keyof typeof STATES]
  return { State, Message: t(`request.error.network.code.${State}`), Data: null }
}

/** Words for a request that got no answer; the browser's own are English and say little. */
export function transportFailureText(failure: unknown): string {
  const timedOut = failure instanceof DOMException && failure.name === 'TimeoutError'
  return t(timedOut ? 'request.error.network.code.TimeOut' : 'request.error.network.code.NetWorkError')
}

/** What a request that got no answer leaves open. */
export const doubtAfter = (failure: unknown, kind: 'read' | 'write'): ApiError['Unanswered'] =>
  failure instanceof UnsentError ? 'unsent' : kind

/** The statuses with which a gateway says that it got no answer either. */
export const isGatewayFailure = (status: number) => status >= 502 && status <= 504

export function isApiError<Data = unknown>(error: unknown): error is ApiError<Data> {
  return typeof error === 'object' && error !== null && 'State' in error
}

export const failureOf = (error: unknown): LoadFailure => (isApiError(error) ? error : true)

const IN_TROUBLE: ApiError['State'][] = ['InternalServerError', 'NetWorkError', 'TimeOut']

/** The server has said no, and will again. Any other failure may pass. */
export const isRefusal = (error: unknown): error is ApiError =>
  isApiError(error) && !error.Unanswered && !IN_TROUBLE.includes(error.State)

/** A write that got no answer. Whether it has gone through, only the server knows. */
export const mayHaveActed = (error: unknown): error is ApiError =>
  isApiError(error) && error.Unanswered === 'write'

/** There is no line, so another try at once would fail too. */
export const isUnsent = (error: unknown) => isApiError(error) && error.Unanswered === 'unsent'

/** The server's text for a failure, or `fallback` when it has none. */
export function errorMessage(
  error: unknown,
  fallback = t('request.error.network.code.InternalServerError'),
): string {
  return (isApiError(error) && error.Message) || fallback
}

export function toastError(error: unknown): void {
  showToast(errorMessage(error))
}
