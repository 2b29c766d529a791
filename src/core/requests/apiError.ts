import type { ApiState } from '@/api/records'
import { showToast } from '@/platform'
import { t } from '../locale'

/** What a failed call rejects with: a refusing envelope, or a record of the same shape. */
export interface ApiError<Data = unknown> {
  State: ApiState | 'NetWorkError' | 'TimeOut'
  Message: string
  Data?: Data | null
}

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

export function isApiError<Data = unknown>(error: unknown): error is ApiError<Data> {
  return typeof error === 'object' && error !== null && 'State' in error
}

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
