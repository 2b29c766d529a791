/*
 * Mounts throwaway pages around `useKeptForm`, ends their visits in different ways, and opens the
 * same address again to see which text comes back. Timers are faked, and a wait of 1000 ms carries
 * a test past the 300 ms throttle of the writes. Pages that stay mounted act as other tabs on the
 * same storage.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { clearStorage, emitEvent } from '@/platform'
import { PAGE } from '@/platform/pages/lifecycle'
import { holdStoredRecords, setRecordsOwner } from './storedRecords'
import { useKeptForm } from './useKeptForm'

beforeEach(() => {
  vi.useFakeTimers()
  clearStorage()
  setRecordsOwner(7)
})
afterEach(() => void vi.useRealTimers())

function open(query = {}) {
  const form = reactive({ text: '', pictures: [] as string[], category: '' })
  let kept!: ReturnType<typeof useKeptForm<typeof form>>
  const page = mount(
    { setup: () => ((kept = useKeptForm(form)), () => null) },
    { global: { provide: { [PAGE as symbol]: { path: '/form', query } } } },
  )
  return { form, kept, close: () => page.unmount() }
}
type Visit = ReturnType<typeof open>

/**
 * The hold must come before the event, since `loginEnd` saves the form only while records are
 * held. Naming user 7 again then ends the hold without clearing the drafts.
 */
function expire({ close }: Visit) {
  holdStoredRecords()
  emitEvent('loginEnd')
  close()
  setRecordsOwner(7)
}

/**
 * The emptied storage has no hold, so `loginEnd` writes nothing and also bars the write that
 * closing would make.
 */
function logOut({ close }: Visit) {
  clearStorage()
  emitEvent('loginEnd')
  close()
}

test.each<[string, (page: Visit) => unknown, string]>([
  ['the app is closed', () => {}, 'typed'],
  ['the login expires', expire, 'typed'],
  ['the login is ended', logOut, ''],
  ['it is left while a hand-in runs', ({ kept, close }) => ((kept.outlivesPage = true), close()), 'typed'],
  ['it is left on purpose', ({ close }) => close(), ''],
  ['it has been sent', ({ kept }) => kept.drop(), ''],
  [
    'it has been sent after it was left',
    (page) => ((page.kept.outlivesPage = true), page.close(), page.kept.drop()),
    '',
  ],
])('when %s', async (_, end, text) => {
  const page = open({ id: 1 })
  page.kept.fill({ text: 'stored' })
  Object.assign(page.form, { text: 'typed', pictures: ['a'] })
  await nextTick()
  end(page)
  await vi.advanceTimersByTimeAsync(1000)

  const again = open({ id: 1 })
  expect([again.form.text, again.kept.restored, open({ id: 2 }).form.text]).toEqual([text, !!text, ''])
  // A restored draft ignores the server's text; without a draft, the server's text goes in.
  again.kept.fill({ text: 'stored' })
  expect(again.form.text).toBe(text || 'stored')
})

test.each<[string, (sent: Visit) => Visit]>([
  ['in the same form', (sent) => ((sent.kept.holdsNext = true), sent)],
  ['at a later visit', (sent) => ((sent.kept.outlivesPage = true), sent.close(), open())],
])('the next text, begun %s while the last one is sent, stays', async (_, begin) => {
  const sent = open()
  sent.form.text = 'sent'
  await vi.advanceTimersByTimeAsync(1000)
  // `drop` spares "next" in two ways: `holdsNext` makes it return early, or the stored draft no
  // longer equals the "sent" that the first visit wrote.
  begin(sent).form.text = 'next'
  await vi.advanceTimersByTimeAsync(1000)
  sent.kept.drop()
  await vi.advanceTimersByTimeAsync(1000)
  expect(open().form.text).toBe('next')
})

test('a record that nobody has changed is not kept', async () => {
  open().kept.fill({ text: 'stored' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(open().kept.restored).toBe(false)
})

// The category is left out of the comparison that detects typing, but the form is stored whole
// once its text differs.
test('a category that is chosen last is kept with its text', async () => {
  const { form } = open()
  form.text = 'typed'
  await vi.advanceTimersByTimeAsync(1000)
  form.category = 'chosen'
  await vi.advanceTimersByTimeAsync(1000)
  expect(open().form.category).toBe('chosen')
})

test.each(['', 'older'])(
  'when the login expires, another tab’s %j does not take the place of the text',
  async (older) => {
    const typing = open()
    typing.form.text = older
    await vi.advanceTimersByTimeAsync(1000)
    // This second visit hears `loginEnd` too. It has changed nothing, so it must not write its
    // older text over "typed".
    open()
    typing.form.text = 'typed'
    await vi.advanceTimersByTimeAsync(1000)
    expire(typing)
    expect(open().form.text).toBe('typed')
  },
)

test('when the login expires, a text stays that another tab has opened and left', async () => {
  const typing = open()
  typing.form.text = 'typed'
  await vi.advanceTimersByTimeAsync(1000)
  // Leaving removes the draft that both visits share, so the first has to write its text again
  // although it has not changed since.
  open().close()
  expire(typing)
  expect(open().form.text).toBe('typed')
})

test('what waits for its owner is not shown to somebody unknown', async () => {
  open().form.text = 'typed'
  await vi.advanceTimersByTimeAsync(1000)
  holdStoredRecords()
  expect(open().form.text).toBe('')
})
