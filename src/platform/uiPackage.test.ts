import { createHash } from 'node:crypto'
import { zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { unpackPackage } from './uiPackage'

const ROOT = 'https://train.example/app/'
const zipOf = (...names: string[]) =>
  zipSync(Object.fromEntries(names.map((name) => [name, new Uint8Array(1)])))

test('a package unpacks below the root when its digest agrees', () => {
  const zip = zipOf('index.html', 'assets/a.js')
  const digest = createHash('sha256').update(zip).digest('hex').toUpperCase()
  expect([...unpackPackage(zip, ROOT, digest).keys()]).toEqual([`${ROOT}index.html`, `${ROOT}assets/a.js`])
  expect(() => unpackPackage(zip, ROOT, '0'.repeat(64))).toThrow()
})

test.each(['../a.js', 'a/../../a.js', '%2e%2e/a.js', '/app/a.js', '..\\a.js', 'https://other.example/a.js'])(
  'the entry %s spoils the package',
  (name) => expect(() => unpackPackage(zipOf('index.html', name), ROOT)).toThrow(),
)

test('a package without a page, or that is no zip, is refused', () => {
  expect(() => unpackPackage(zipOf('a.js'), ROOT)).toThrow()
  expect(() => unpackPackage(new Uint8Array(64), ROOT)).toThrow()
})
