/*
 * Answers lookups out of order and checks what the ref holds after each step.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { useLookup } from './useLookup'

test('never holds the answer for an earlier key', async () => {
  const replies = new Map<number, (answer: string | Promise<string>) => void>()
  const key = ref(1)
  const answer = useLookup(
    () => key.value,
    (id) => new Promise<string>((resolve) => replies.set(id, resolve)),
  )
  // The flush lets the watcher and the awaited answer finish before the ref is read.
  async function after(step: () => unknown) {
    step()
    await flushPromises()
    return answer.value
  }

  await after(() => (key.value = 2))
  expect(await after(() => replies.get(2)?.('second'))).toBe('second')
  expect(await after(() => replies.get(1)?.('first, late'))).toBe('second')
  expect(await after(() => (key.value = 3))).toBeUndefined()
  // Resolving with a rejected promise makes the fetch itself fail.
  expect(await after(() => replies.get(3)?.(Promise.reject(new Error('down'))))).toBeUndefined()
})
