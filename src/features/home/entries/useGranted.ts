import { computedAsync } from '@vueuse/core'
import { toValue, type MaybeRefOrGetter } from 'vue'
import { checkModule, type ModuleSpec } from '@/core'

/** As with the `modules` directive, a check that fails takes nothing away. */
export async function onlyGranted<Item extends { module?: ModuleSpec }>(items: readonly Item[]) {
  const granted = await Promise.all(items.map(({ module }) => checkModule(module).catch(() => true)))
  return items.filter((_, index) => granted[index])
}

/** Undefined until the answer is there, so that nothing shows and then goes again. */
export const useGranted = <Item extends { module?: ModuleSpec }>(items: MaybeRefOrGetter<Item[]>) =>
  computedAsync(() => onlyGranted(toValue(items)))
