import { createHash } from 'node:crypto'
import { strToU8, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { checkDigest, unpackPackage } from './uiPackage'

const WHOLE = {
  'index.html': '<meta name="release" content="r1" />',
  'assets/release-r1.json': JSON.stringify({ ahead: { 'assets/a.js': '1', 'static/a%20b.bin': '2' } }),
  'assets/a.js': '',
  'static/a b.bin': '',
}

const zipOf = (files: Record<string, string>, without?: string) =>
  zipSync(
    Object.fromEntries(
      Object.entries(files).flatMap(([name, text]) => (name === without ? [] : [[name, strToU8(text)]])),
    ),
  )

test('a package gives the files of its list when its digest agrees', async () => {
  const zip = zipOf(WHOLE)
  await checkDigest(zip, createHash('sha256').update(zip).digest('hex').toUpperCase())
  await expect(checkDigest(zip, '0'.repeat(64))).rejects.toThrow()
  expect(unpackPackage(zip).files.map(({ path }) => path)).toEqual(['assets/a.js', 'static/a%20b.bin'])
})

test.each(['../a.js', 'a/../../a.js', '%2e%2e/a.js', '/app/a.js', '..\\a.js', 'https://other.example/a.js'])(
  'the entry %s spoils the package',
  (name) => expect(() => unpackPackage(zipOf({ ...WHOLE, [name]: '' }))).toThrow('非法路径'),
)

test('a package that lacks any of its files, or that is no zip, is refused', () => {
  for (const name of Object.keys(WHOLE)) expect(() => unpackPackage(zipOf(WHOLE, name)), name).toThrow('缺少')
  expect(() => unpackPackage(new Uint8Array(64))).toThrow()
})
