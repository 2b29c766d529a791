/*
 * Registers the screenshot tests while the module loads, from the stops that loadTours finds. A
 * feature gets one test that compares its routes with its stops, and one test for each stop in
 * each locale. The latter prepares the demo, goes to the page, and then inspects it and again
 * after each step. An inspection waits for the app to settle, collects blemishes and saves a
 * picture.
 */
import { existsSync, readFileSync } from 'node:fs'
import { expect } from '@playwright/test'
import { sparseReplies } from '../../demo/frame/sparse'
import { findBlemishes, type Blemish } from './blemishes'
import { tourTest as test } from './fixtures'
import { loadTours, prepare } from './stops'

const LOCALES = ['zh-Hans', 'en'] as const
/** In this one the server leaves out what it has nothing for. */
const SPARSE = 'en'
/**
 * SIZE also sets the viewport in phone.ts, so pictures of another size don't overwrite the usual
 * ones.
 */
const FOLDER = process.env.SIZE ? `screenshots/${process.env.SIZE}` : 'screenshots'

function routesOf(feature: string) {
  const file = `src/features/${feature}/routes.ts`
  // A feature without a routes file has no routes, and its test passes.
  const source = existsSync(file) ? readFileSync(file, 'utf8') : ''
  return [...source.matchAll(/'(\/pages\/[^']+)':/g)].map(([, path]) => path)
}

for (const { feature, stops } of await loadTours()) {
  test(`${feature}: every page has a stop`, () => {
    expect(routesOf(feature).filter((route) => !stops.some(({ path }) => path === route))).toEqual([])
  })

  for (const stop of stops) {
    for (const locale of LOCALES) {
      test(`${feature}: ${stop.name} in ${locale}`, async ({ app, demo }) => {
        const { page } = app
        // Pictures in style sheets, and those that a fallback has replaced, show only on the network.
        const lostPictures: Blemish[] = []
        // Listens before the app launches, so that pictures of the first load count too.
        page.on('response', (response) => {
          if (response.status() >= 400 && response.request().resourceType() === 'image') {
            lostPictures.push({ kind: 'broken-picture', detail: response.url() })
          }
        })
        const blemishes = async () =>
          [...lostPictures, ...(await page.evaluate(findBlemishes))].filter(
            ({ kind }) => !stop.allow?.some((allowed) => allowed === kind),
          )

        async function inspect(name: string) {
          await app.settle()
          // A soft check lets the screenshot and the later steps go ahead after a failure.
          await expect.soft.poll(blemishes, { message: name }).toEqual([])
          await page.screenshot({
            path: `${FOLDER}/${feature}/${name}.${locale}.png`,
            animations: 'disabled',
          })
        }

        const query = await prepare(app, demo, stop, locale)
        sparseReplies().on = locale === SPARSE
        await (stop.arrive ? stop.arrive(app, demo) : app.launch(stop.path, query))
        await app.expectPage(stop.path)
        await inspect(stop.name)
        for (const [name, step] of Object.entries(stop.steps ?? {})) {
          await step(app, demo)
          await inspect(`${stop.name}-${name}`)
        }
      })
    }
  }
}
