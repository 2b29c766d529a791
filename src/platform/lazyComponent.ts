import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'

const RETRY_PAUSE = 3000

/** A component whose code comes when it is first drawn. It is asked for until it has come. */
export function lazyComponent<Lazy extends Component>(
  loader: AsyncComponentLoader<Lazy>,
  meanwhile?: Component,
) {
  return defineAsyncComponent({
    loader,
    loadingComponent: meanwhile,
    onError: (_, retry) => setTimeout(retry, RETRY_PAUSE),
  })
}
