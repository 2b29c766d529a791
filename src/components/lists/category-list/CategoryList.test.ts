/*
 * Mounts the category list on mocked property trees and taps through it as a user would. `open`
 * provides a page whose layer takes the filter's dialog, and keeps two logs for the tests to
 * compare: the category ids of each request, and the tab events in the order they arrive.
 */
import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { PAGE } from '@/platform'
import KvSwiper from '../../filters/kv-swiper/KvSwiper.vue'
import CategoryList from './CategoryList.vue'
import type { CategoryFetch } from './listQuery'

const getPropertyTrees = vi.hoisted(() => vi.fn())
vi.mock('@/core', async (original) => ({ ...(await original<object>()), getPropertyTrees }))

const node = (Id: string) => ({ Id, Name: Id })
const Children = [node('x'), { ...node('y'), Children: [node('y1'), node('y2')] }]
const trees = { List: [{ PropertyId: 'p', PropertyName: 'kind', RootNode: { ...node('root'), Children } }] }

async function open(attrs = {}) {
  const layer = document.createElement('div')
  const asked: unknown[] = []
  const events: string[] = []
  const fetch: CategoryFetch<unknown> = async ({ Property }) => {
    // A tab that is no category sends no `Contexts`, which is logged as undefined.
    asked.push(Property[0]?.Contexts?.map(({ Id }) => Id).join())
    return { List: [] }
  }
  const listeners = Object.fromEntries(
    ['TabChange', 'OnTabSelection', 'OnChangeSwiper'].map((name) => [`on${name}`, () => events.push(name)]),
  )
  const view = mount(CategoryList, {
    props: { fetch },
    attrs: { moduled: 310301, ...listeners, ...attrs },
    global: { provide: { [PAGE as symbol]: { layer, visible: ref(true), backHandlers: [] } } },
  })
  await flushPromises()

  async function tap(...names: string[]) {
    for (const name of names) {
      // The layer's buttons come first, so while the dialog is open a name found in both places
      // taps the dialog's. The match is by prefix: "y" finds the right button because it stands
      // before "y1".
      const buttons = [...new DOMWrapper(layer).findAll('button'), ...view.findAll('button')]
      await buttons.find((button) => button.text().startsWith(name))!.trigger('click')
      await flushPromises()
    }
  }
  return { view, layer, asked, events, tap }
}

it('asks once for each tab and each confirmed choice, and never for a tab outside the choice', async () => {
  getPropertyTrees.mockResolvedValue(trees)
  const { asked, tap, layer } = await open()
  // The panel is left without 确定, so y1 must not reach the server.
  await tap('kind', 'y', 'y1', 'kind')
  expect(asked).toEqual(['x'])

  await tap('kind', 'y', 'y2', '确定')
  expect(asked).toEqual(['x', 'y2'])
  // With y2 chosen, tab x has no categories left; `listQuery` gives null for it and nothing is
  // asked.
  await tap('x')
  expect(asked).toHaveLength(2)

  // The reset asks again at once, without 确定, and the dialog stays open.
  await tap('kind', '重置')
  expect(asked).toEqual(['x', 'y2', 'x'])
  expect(layer.querySelector('[role=dialog]')).not.toBeNull()
})

it('reports a tap and a move of the swiper each in its own order', async () => {
  getPropertyTrees.mockResolvedValue(trees)
  const { view, events, tap } = await open()
  const { changeTab } = view.getComponent(KvSwiper).vm.$.exposed!
  // Drops what was reported while mounting.
  events.length = 0
  await tap('y')
  expect(events.splice(0)).toEqual(['TabChange', 'OnTabSelection', 'OnChangeSwiper'])
  // Tab y is current already, so this reports nothing.
  changeTab('y')
  expect(events).toEqual([])
  changeTab('x')
  expect(events).toEqual(['OnChangeSwiper', 'TabChange', 'OnTabSelection'])
})

it("still lists the page's own tab when the trees cannot be had", async () => {
  getPropertyTrees.mockRejectedValue(new Error('offline'))
  const { asked } = await open({ unshiftList: [node('all')] })
  expect(asked).toEqual([undefined])
})
