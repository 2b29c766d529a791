import { h, type Component } from 'vue'
import { usePage, type Query } from '@/platform'
import type { RoutePath } from './routeTable'

declare global {
  /** Route path -> the query of that page. Each feature adds its pages in its `routes.ts`. */
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface PageQueries {}
}

export type QueryOf<Path extends RoutePath> = Path extends keyof PageQueries ? PageQueries[Path] : Query

export type PageLoader = () => Promise<{ default: Component }>
export type Routes = Partial<Record<RoutePath, PageLoader>>

let routes: Routes = {}

export function registerRoutes(features: Routes[]): void {
  routes = Object.assign({}, ...features) as Routes
}

export async function loadPage(path: RoutePath): Promise<Component> {
  const load = routes[path]
  if (!load) throw new Error(`No feature has a page for ${path}`)
  return (await load()).default
}

/** Fetches a page's code ahead of time. A failure shows when the page is really opened. */
export function preloadPage(path: RoutePath): void {
  loadPage(path).catch(() => {})
}

/** From then on no page waits for its code. */
export function loadEveryPage(): Promise<unknown> {
  return Promise.all(Object.values(routes).map((load) => load()))
}

type PropsOf<Page> = Page extends new () => { $props: infer Props }
  ? Props
  : Page extends (props: infer Props, ...rest: never[]) => unknown
    ? Props
    : never

/** For routes that share one page: the page with the props that tell them apart. */
export async function pageWith<Page extends Component>(
  page: Promise<{ default: Page }>,
  props: PropsOf<Page> | Promise<PropsOf<Page>>,
): Promise<{ default: Component }> {
  const [{ default: component }, given] = await Promise.all([page, props])
  return { default: () => h(component as Component, given as object) }
}

/** The query of the page around the component. Any of it may be missing. */
export function useQuery<Path extends RoutePath>(): Partial<QueryOf<Path>> {
  return usePage().query as Partial<QueryOf<Path>>
}
