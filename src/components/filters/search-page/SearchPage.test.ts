/*
 * Drives a mounted search page through its form, its history and the back action. A small content
 * component logs when it is built and when it is told that the search has ended, so the order of
 * events can be compared as a whole. The history lives in local storage, which is emptied before
 * each test.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { defineComponent, h } from 'vue'
import { getValue, storeValue, t } from '@/core'
import { overlays } from '@/platform'
import { mountPage } from '../../frames/mountPage'
import { onSearchEnd } from './searchEnd'
import SearchPage from './SearchPage.vue'

const HISTORY = 'searchHistory-exams'

async function openSearch() {
  const log: string[] = []
  const Content = defineComponent(
    (props: { searchText: string }) => {
      log.push(`built "${props.searchText}"`)
      onSearchEnd(() => log.push(`told "${props.searchText}"`))
      return () => null
    },
    { props: { searchText: { type: String, required: true } } },
  )
  const page = await mountPage(() =>
    h(
      SearchPage,
      { title: 'Exams', history: 'exams' },
      { default: (content: { searchText: string }) => h(Content, content) },
    ),
  )
  await page.tap(t('components.kvSearch.placeholder'))

  async function search(text?: string) {
    // Without a text the form is submitted again with whatever the field holds.
    if (text) await page.screen.get('input').setValue(text)
    await page.screen.get('form').trigger('submit')
    await flushPromises()
  }
  return { ...page, log, search }
}

beforeEach(() => localStorage.clear())

it('builds fresh content for each search, remembers it once, and gives way to back', async () => {
  const { log, search, back } = await openSearch()
  for (const text of [' A ', 'B', 'A', undefined]) await search(text)
  // The text is trimmed before it is stored, and the second `A` moves to the front instead of
  // being added again.
  expect(getValue(HISTORY)).toEqual(['A', 'B'])

  expect([await back(), await back()]).toEqual([true, false])
  // Submitting the same text again still builds new content. Only the content built with the empty
  // text hears the end of the search.
  expect(log).toEqual(['built ""', 'built "A"', 'built "B"', 'built "A"', 'built "A"', 'told ""'])
})

it('refuses a blank search', async () => {
  const { screen, search } = await openSearch()
  await search('  ')
  expect(overlays.toast.value?.text).toBe(t('kv.kvSearch.emptyTip'))
  expect([screen.get('input').element.value, getValue(HISTORY)]).toEqual(['', null])
})

it('suggests the earlier searches that hold the typed letters, and empties the history', async () => {
  // The 7 is a stored entry that is no string and must not break the suggestions.
  storeValue(HISTORY, ['Pump', 'oil pump', 7])
  const { screen, tap } = await openSearch()
  await screen.get('input').setValue('pu')
  // Matching respects case, so `Pump` is not suggested for `pu`.
  expect(screen.findAll('.suggestion').map((row) => row.text())).toEqual(['oil pump'])

  await tap(t('components.kvSearch.clear'))
  await tap(t('components.kvSearch.clearHistory'))
  expect(getValue(HISTORY)).toEqual([])
})
