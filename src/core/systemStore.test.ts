/*
 * Checks that clearing the storage spares a kept key by never touching it, rather than by removing
 * it and writing it back.
 */
import { expect, test, vi } from 'vitest'
import { clearStorageBut, systemStore } from './systemStore'

test('a clearing never removes what it keeps, which another tab would take for a logout', () => {
  Object.assign(systemStore, { userToken: 'token', lastTime: 1 })
  const remove = vi.spyOn(Storage.prototype, 'removeItem')
  clearStorageBut(['userToken'])
  expect(remove).not.toHaveBeenCalledWith('systemStore-userToken')
  expect([systemStore.userToken, systemStore.lastTime]).toEqual(['token', null])
})
