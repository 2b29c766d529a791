import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import { markRaw, type VNodeChild } from 'vue'
import { openPage, pages, PageStackView, topPageKeepsItself } from '@/platform'

/** For tests of components that need a page around them. It ends with the test. */
export async function mountPage(render: () => VNodeChild) {
  openPage({ path: '/test', query: {}, component: markRaw({ render }) }, pages.value.length, 'none')
  const stack = mount(PageStackView, { attachTo: document.body })
  onTestFinished(() => stack.unmount())
  await flushPromises()
  const screen = new DOMWrapper(document.body)

  return {
    screen,
    /** Taps the last button with this text or label. */
    async tap(name: string) {
      const buttons = screen.findAll('button')
      const button = buttons.findLast((one) => one.text() === name || one.attributes('aria-label') === name)
      if (!button) throw new Error(`No button "${name}"`)
      button.element.click()
      await flushPromises()
    },
    /** The system's back; true when the page stayed. */
    async back() {
      const stayed = topPageKeepsItself()
      await flushPromises()
      return stayed
    },
  }
}
