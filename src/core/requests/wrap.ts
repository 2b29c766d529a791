import type { Endpoint } from '@/api/endpoint'
import type { PageInfo } from '@/api/records'
import { cachedApi } from './cachedApi'
import { postApi } from './postApi'

/** An endpoint as a function. Whatever is left out is not sent: no arguments make the body `{}`. */
export function wrap<In, Out>({ path }: Endpoint<In, Out>, { keepalive = false } = {}) {
  return (data: In, pageInfo?: PageInfo) =>
    postApi<Out>({ url: path, data: { Data: data, PageInfo: pageInfo }, keepalive })
}

/** For an endpoint that answers a bare list: the server writes an empty one as null. */
export function wrapList<In, Item>(endpoint: Endpoint<In, Item[]>) {
  const request = wrap(endpoint)
  return async (data: In): Promise<Item[]> => (await request(data)) ?? []
}

/** An endpoint as a function whose replies are kept for some seconds, 600 unless given. */
export function wrapCached<In, Out>({ path }: Endpoint<In, Out>, seconds?: number) {
  return (data: In, { refresh, pageInfo }: { refresh?: boolean; pageInfo?: PageInfo } = {}) =>
    cachedApi<Out>({ url: path, data: { Data: data, PageInfo: pageInfo } }, { seconds, refresh })
}
