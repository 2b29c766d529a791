import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { inflateSync } from 'node:zlib'
import { PbfReader } from 'pbf'
import sharp from 'sharp'
import { expect, it, onTestFinished } from 'vitest'
import { generatePictures } from './generate.ts'
import { renderPicture } from './render.ts'
import type { Item, Picture } from './types.ts'

const scene = (item: Item): Picture => ({ recipe: 'scene', size: [20, 20], items: [item] })
const square = (color: string) => scene({ rect: [10, 10], color })

const leaving: Picture = {
  recipe: 'motion',
  size: [40, 20],
  seconds: 0.4,
  once: true,
  items: [{ rect: [8, 8], color: 'red', at: [10, 10], move: 'leave', to: [20, 0] }],
}

/** The messages that stand in one field of a protobuf message. */
function messages(bytes: Uint8Array | undefined, field: number) {
  const reader = new PbfReader(bytes ?? new Uint8Array())
  return reader.readFields((tag, found) => {
    if (tag === field) found.push(reader.readBytes())
  }, [] as Uint8Array[])
}

it.each<[string, Item]>([
  ['icon "no-such-bold"', { icon: 'no-such', weight: 'bold', color: 'ink', size: 20 }],
  ['illustration "no-such"', { emoji: 'no-such', size: 20 }],
  ['colour "teal"', { rect: [5, 5], color: 'teal' }],
  ['tone "white"', { rect: [5, 5], tone: 'white' }],
  ['character "ก"', { text: '好ก', color: 'ink', size: 10 }],
])('refuses the unknown %s', async (what, item) => {
  await expect(renderPicture(scene(item), 'svg')).rejects.toThrow(`Unknown ${what}`)
})

it('writes an SVGA file with a frame for every 25th of a second, placed by the corner', async () => {
  const movie = inflateSync(await renderPicture(leaving, 'svga'))
  const numbers = (bytes: Uint8Array | undefined, floats: number) => {
    const reader = new PbfReader(bytes ?? new Uint8Array())
    return reader.readFields((tag, found) => {
      found.push(tag <= floats ? reader.readFloat() : reader.readVarint())
    }, [] as number[])
  }
  expect(numbers(messages(movie, 2)[0], 2)).toEqual([120, 60, 25, 10])
  const frames = messages(messages(movie, 4)[0], 2)
  expect(frames).toHaveLength(10)
  expect(numbers(messages(frames[0], 3)[0], 6).slice(4)).toEqual([15, 15])
  expect(numbers(messages(frames[9], 3)[0], 6).slice(4)).toEqual([75, 15])
})

it('writes a GIF that plays once and lasts as long as its motion', async () => {
  const { width, loop, delay = [] } = await sharp(await renderPicture(leaving, 'gif')).metadata()
  expect({ width, loop, duration: delay.reduce((sum, ms) => sum + ms) }).toEqual({
    width: 120,
    loop: 1,
    duration: 400,
  })
})

it('draws only what changed or is missing, and removes only what it drew', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'pictures-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const generate = (table: Record<string, Picture>) => generatePictures(table, folder, join(folder, 'ledger'))
  const table = { 'a.svg': square('red'), 'b.svg': square('red'), 'c.svg': square('red') }
  writeFileSync(join(folder, 'by-hand.svg'), '')

  expect(await generate(table)).toEqual(['a.svg', 'b.svg', 'c.svg'])
  await expect(generate({ 'a.svg': square('blue'), 'b.svg': square('teal') })).rejects.toThrow(
    'b.svg: Unknown',
  )
  expect(await generate(table)).toEqual([])
  rmSync(join(folder, 'b.svg'))
  expect(await generate({ 'a.svg': square('blue'), 'b.svg': square('red') })).toEqual(['a.svg', 'b.svg'])
  expect(readdirSync(folder).sort()).toEqual(['a.svg', 'b.svg', 'by-hand.svg', 'ledger'])
})
