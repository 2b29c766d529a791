/*
 * Mounts layouts in a test page and checks which of them reacts to the cropper events, and what is
 * shown when there is no network.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { getValue, storeValue, t } from '@/core'
import { emitEvent } from '@/platform'
import { mountPage } from '../mountPage'
import KvLayout from './KvLayout.vue'

// The cropper events are listened to on iOS only.
vi.mock('@/platform/device', async (original) => ({ ...(await original<object>()), platformName: 'ios' }))

it('lets only the front frame react, also after frames left out of turn or with the app', async () => {
  // An id that no mounted frame owns, as a closed app would leave behind. It must be dropped from
  // the stack, which the length check below confirms.
  storeValue('kv-layout-id-list', ['from-the-last-run'])
  const frames = ref(['home', 'replaced', 'front'])
  const { screen } = await mountPage(() => frames.value.map((id) => h(KvLayout, { id, key: id })))
  const barless = () => frames.value.filter((id) => !screen.get(`#${id} .kv-frame__bar`).isVisible())

  // First the middle frame leaves, so `front` stays on top; then `front` leaves and `home` takes
  // over.
  for (const left of [['home', 'front'], ['home']]) {
    frames.value = left
    await flushPromises()
    emitEvent('image-cutting')
    await flushPromises()
    expect(barless()).toEqual([left.at(-1)])
    expect(getValue('kv-layout-id-list')).toHaveLength(left.length)

    emitEvent('image-cutting-over')
    await flushPromises()
    expect(barless()).toEqual([])
  }
})

it('replaces the page that opens without a network', async () => {
  // Only the first reading of `onLine` says offline.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  const { screen } = await mountPage(() => h(KvLayout, () => 'body'))
  expect(screen.text()).toContain(t('kv.noWeb.text1'))
  expect(screen.text()).not.toContain('body')
})
