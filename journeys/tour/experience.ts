/*
 * Exports the stops for the experience sharing pages: the index, a share's detail, the editor,
 * personal pages and the ranking. Tabs and bottom bar buttons are picked by zero-based position,
 * so reordering them in a page changes what the steps open.
 */
import { shareId } from '../../demo/experience'
import { colleagues } from '../../demo/stores'
import { stop, type App } from '../harness'

const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()
const barButton = (index: number) => (app: App) =>
  app.front.locator('.kv-bar-container button').nth(index).tap()

export default [
  stop('/pages/experience/index/index', { steps: { category: tab(1) } }),
  stop('/pages/experience/detail/detail', {
    query: { id: shareId('bearing'), state: 1 },
    steps: { comments: barButton(1), editor: barButton(0) },
  }),
  stop('/pages/experience/operate/operate', {
    query: { id: shareId('drum') },
    steps: { cover: barButton(1) },
  }),
  stop('/pages/experience/operate/operate', { name: 'new-share' }),
  stop('/pages/experience/personal/personal', { steps: { collected: tab(1), comments: tab(2) } }),
  stop('/pages/experience/personal/personal', {
    name: 'colleague',
    // The function form puts off reading the colleagues until the query is called. It needs at
    // least one colleague, since an empty list would throw on UserId.
    query: () => ({ id: colleagues()[0]!.UserId }),
  }),
  stop('/pages/experience/rank/rank'),
]
