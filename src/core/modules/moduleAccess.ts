import { ref, toValue, watchEffect, type Directive, type MaybeRefOrGetter, type Ref } from 'vue'
import { customerApi } from '@/api/common'
import { wrapCached } from '../requests/wrap'
import { getPropertyName, getPropertyValue } from './moduleTree'

/** A code, a code as text, a leaf name, or a list of which any one suffices. */
export type ModuleSpec = number | string | readonly ModuleSpec[] | null | undefined

const getModuleList = wrapCached(customerApi.GetModuleList)

/** Whether the user may use a module. What the module tree does not know counts as granted. */
export async function checkModule(spec: ModuleSpec): Promise<boolean> {
  if (!spec) return true
  if (typeof spec === 'object') {
    for (const member of spec) if (await checkModule(member)) return true
    return spec.length === 0
  }
  const code = Number(spec)
  const module = Number.isNaN(code) ? getPropertyValue(String(spec)) : getPropertyName(code) && code
  if (!module) return true
  const { List } = await getModuleList()
  return (List ?? []).some((granted) => granted === module)
}

/** `checkModule` as state: undefined until the answer is there, and true when the check fails. */
export function useModule(spec: MaybeRefOrGetter<ModuleSpec>): Readonly<Ref<boolean | undefined>> {
  const granted = ref<boolean>()
  watchEffect(async (onCleanup) => {
    let current = true
    onCleanup(() => (current = false))
    const answer = await checkModule(toValue(spec)).catch(() => true)
    if (current) granted.value = answer
  })
  return granted
}

function detachWhen(answer: boolean): Directive<HTMLElement, ModuleSpec> {
  return async (element, { value: spec }) => {
    if (spec && (await checkModule(spec).catch(() => !answer)) === answer) element.dataset.detached = ''
  }
}

/** `v-modules`: takes the element off the screen when the user lacks the module. */
export const modules = detachWhen(false)

/** `v-remove-if`: takes the element off the screen when the user has the module. */
export const removeIf = detachWhen(true)

declare module 'vue' {
  interface GlobalDirectives {
    vModules: typeof modules
    vRemoveIf: typeof removeIf
  }
}
