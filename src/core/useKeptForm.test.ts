import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactive, ref } from 'vue'
import { clearStorage } from '@/platform'
import { PAGE } from '@/platform/pages/lifecycle'
import { systemStore } from './systemStore'
import { useKeptForm } from './useKeptForm'

beforeEach(() => {
  vi.useFakeTimers()
  clearStorage()
  systemStore.userToken = 'token'
})
afterEach(() => void vi.useRealTimers())

function open(query = {}) {
  const form = reactive({ text: '', pictures: [] as string[] })
  const sending = ref(false)
  let kept!: ReturnType<typeof useKeptForm>
  const page = mount(
    { setup: () => ((kept = useKeptForm(form, { sending })), () => null) },
    { global: { provide: { [PAGE as symbol]: { path: '/form', query } } } },
  )
  return { form, sending, kept, close: () => page.unmount() }
}

async function write(text: string) {
  const page = open({ id: 1 })
  Object.assign(page.form, { text, pictures: ['a'] })
  await vi.advanceTimersByTimeAsync(1000)
  return page
}

test.each<[string, (page: Awaited<ReturnType<typeof write>>) => unknown, string]>([
  ['the app is closed', () => {}, 'typed'],
  ['the login has ended', ({ close }) => ((systemStore.userToken = null), close()), 'typed'],
  ['it is left while a hand-in runs', ({ sending, close }) => ((sending.value = true), close()), 'typed'],
  ['it is left on purpose', ({ close }) => close(), ''],
  ['it has been sent', ({ kept, close }) => (kept.drop(), close()), ''],
])('when %s', async (_, end, text) => {
  end(await write('typed'))
  systemStore.userToken = 'token'
  const again = open({ id: 1 })
  expect([again.form.text, again.kept.restored, open({ id: 2 }).form.text]).toEqual([text, !!text, ''])
})
