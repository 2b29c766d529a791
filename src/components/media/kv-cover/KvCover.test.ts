/*
 * Follows the cover's picture through a change of file and a chain of load errors, with address
 * lookups that the test answers by hand.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import KvCover from './KvCover.vue'

const { lookups } = vi.hoisted(() => ({ lookups: new Map<string, (url: string) => void>() }))
vi.mock('@/core', async (original) => ({
  ...(await original<object>()),
  getFileUrl: ({ fileId }: { fileId: string }) => new Promise((resolve) => lookups.set(fileId, resolve)),
}))

it('drops a late address, and falls back to its default and then to the error picture', async () => {
  const cover = mount(KvCover, { props: { fileId: 'old', defaultIcon: '/static/default.svg' } })
  await cover.setProps({ fileId: 'new' })
  // The old file's address arrives last and must not replace the new one.
  for (const id of ['new', 'old']) lookups.get(id)?.(`https://files.test/${id}`)
  await flushPromises()

  const error = 'static/icon/empty/cover_error.gif'
  // The error picture stands twice: when it fails too, it stays, as nothing is left to fall back
  // on.
  for (const expected of ['https://files.test/new', 'static/default.svg', error, error]) {
    expect(cover.get('img').attributes('src')).toBe(expected)
    await cover.get('img').trigger('error')
  }
})
