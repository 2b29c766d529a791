/*
 * Checks which language and definition of a file are chosen, and which chapters loadLesson
 * refuses. The first two tables call the choosing functions directly; the last feeds mocked server
 * answers through the whole loading.
 */
import { expect, test, vi } from 'vitest'
import { fileServerRequest } from '@/core'
import { chapter } from '../engine/fixtures'
import { getUrlCoursewareAddress } from '../requests'
import { loadLesson, Unplayable } from './lesson'
import { pickCoursewareLanguage, pickDefinition } from './sources'

vi.mock('../requests')
// Only the file request is replaced, so the rest of the core module runs as it is.
vi.mock('@/core', async (original) => ({ ...(await original<object>()), fileServerRequest: vi.fn() }))

// The second row shows that an exact match in other letter case beats an earlier name sharing only
// "zh".
test.each([
  [['en', 'zh-CN'], 'zh-Hans', 'zh-CN'],
  [['zh-TW', 'ZH-HANS'], 'zh-Hans', 'ZH-HANS'],
  [['zh-CN', 'en'], 'fr', 'zh-CN'],
  [[], 'en', undefined],
])('of the languages %j, %s gets %s', (names, locale, picked) => {
  const info = { ConvertState: 1, Languages: names.map((Name) => ({ Name })) }
  expect(pickCoursewareLanguage(info, locale)?.Name).toBe(picked)
})

test.each([
  [['HD', 'raw', 'SD'], 'SD'],
  [['raw', 'default'], 'default'],
  [['LD', 'HD'], 'HD'],
  [['HD', 'raw'], 'raw'],
])('of the definitions %j, %s plays', (names, picked) => {
  expect(pickDefinition(names.map((Name) => ({ Name, Url: '' })))?.Name).toBe(picked)
})

// Both requests get the same address, as ResType decides which is asked. The last two rows have an
// ordinary address, so state or type alone must cause the refusal.
test.each([
  ['a script as a web page', 3, 1, 'javascript:alert(1)'],
  ["one of the app's own pages", 10, 1, '/hybrid/html/error.html'],
  ['a script as a link', 12, 1, 'javascript%3Aalert(1)'],
  ['an unconverted video', 6, 0, 'https://files.example/a.webm'],
  ['an unknown type', 8, 1, 'https://files.example/a'],
])('%s is not played', async (_, ResType, ConvertState, Url) => {
  vi.mocked(fileServerRequest).mockResolvedValue({
    Data: { ConvertState, Languages: [{ Items: [{ Url }] }] },
  })
  vi.mocked(getUrlCoursewareAddress).mockResolvedValue(Url)
  await expect(loadLesson(chapter('a', { ResType }))).rejects.toBeInstanceOf(Unplayable)
})
