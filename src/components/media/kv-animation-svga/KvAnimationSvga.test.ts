/*
 * Checks that an animation which fails to load still emits `onFinished`, so that an owner waiting
 * for the end is not left hanging.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import KvAnimationSvga from './KvAnimationSvga.vue'
import { loadPlayer } from './svga'

// The automock keeps the real loader from fetching or parsing anything.
vi.mock('./svga')

it('signals the end when the file cannot be played', async () => {
  vi.mocked(loadPlayer).mockRejectedValue(new Error('broken'))
  const animation = mount(KvAnimationSvga, { props: { src: '/static/missing.svga', loops: 1 } })
  await flushPromises()
  expect(animation.emitted('onFinished')).toHaveLength(1)
})
