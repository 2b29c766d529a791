import { asset, httpRequest } from '@/platform'

/** Province, city and district lead to the streets. */
type Regions = Record<string, Record<string, Record<string, string[]>>>

let regions: Regions | undefined

/** The file is large: it is fetched when first needed, and then kept. */
export async function loadRegions() {
  regions ??= JSON.parse(
    (await httpRequest({ url: asset('/static/integralShop/pcas.json') })).body,
  ) as Regions
  return regions
}

/** The names to choose from at each of the four levels; none below a level that is not chosen. */
export function regionLevels(all: Regions, [province = '', city = '', district = '']: string[]) {
  const cities = all[province] ?? {}
  const districts = cities[city] ?? {}
  return [Object.keys(all), Object.keys(cities), Object.keys(districts), districts[district] ?? []]
}
