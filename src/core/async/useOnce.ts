import { readonly, ref } from 'vue'

/** An action that writes: while it runs, further calls do nothing and resolve with undefined. */
export function useOnce<Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) {
  const busy = ref(false)

  async function run(...args: Args): Promise<Result | undefined> {
    if (busy.value) return
    busy.value = true
    try {
      return await action(...args)
    } finally {
      busy.value = false
    }
  }

  return { run, busy: readonly(busy) }
}
