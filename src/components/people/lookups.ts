/*
 * Finds people and companies by id with few requests. A call joins the batch now gathering, or
 * opens one; when the window closes, `load` fetches the whole batch through the cache, and each
 * caller picks its own record from the shared result. People and companies gather apart, as each
 * call of `batched` has its own `gathering`.
 */
import { companyShowApi, peopleShowApi, type Company, type Person } from '@/api/people'
import { batchLoadCached, statusToError, wrap } from '@/core'

const WINDOW_MS = 50

/** A lookup by id whose calls, for 50 ms from the first, share one request. */
function batched<Item>(
  cachePrefix: string,
  idOf: (record: Item) => number,
  request: (data: { List: number[] }) => Promise<{ List: Item[] }>,
) {
  let gathering: { ids: number[]; records: Promise<Item[]> } | undefined

  async function load(ids: number[]) {
    await new Promise((resolve) => setTimeout(resolve, WINDOW_MS))
    // Cleared before the request goes out, so that a later call opens a new batch instead of
    // adding to a list already read.
    gathering = undefined
    return batchLoadCached(
      ids.filter(Boolean),
      (id) => cachePrefix + id,
      async (List) => (await request({ List })).List.map((record): [number, Item] => [idOf(record), record]),
    )
  }

  return async (id: number | string) => {
    if (!gathering) {
      const ids: number[] = []
      // `load` holds this same array and reads it only after the wait, so ids pushed until then
      // are included.
      gathering = { ids, records: load(ids) }
    }
    gathering.ids.push(Number(id))
    // Compared as numbers, so '1' finds record 1. An id of 0 is never requested and ends as a 404.
    const record = (await gathering.records).find((each) => Number(idOf(each)) === Number(id))
    if (!record) throw statusToError(404)
    return record
  }
}

const findPerson = batched(
  'api-peopleshow-people-',
  (person: Person) => person.UserId,
  wrap(peopleShowApi.GetShowInfoList),
)
const findCompany = batched(
  'api-companyshow-comopany-',
  (company: Company) => company.CompanyId,
  wrap(companyShowApi.GetShowListInfo),
)

export const getPeopleShow = async ({ UserId }: { UserId: number | string }) => ({
  Info: await findPerson(UserId),
})

export const getCompanyShow = async (companyId: number | string) => ({
  Company: await findCompany(companyId),
})
