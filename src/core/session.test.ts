import { expect, test, vi } from 'vitest'
import { useStored } from './jsonStorage'
import { everyRoute } from './navigation/everyRoute'
import { registerRoutes } from './navigation/routes'
import { beginLogin } from './session'
import { clearStorageBut, systemStore } from './systemStore'

const login = { userToken: 'token', clientId: 'phone', apiMain: 'https://server.example/' }

test('a login reads anew what another tab may have cleared', async () => {
  registerRoutes([everyRoute({})])
  const address = useStored('address', '')
  address.value = 'of the last learner'
  expect(address.value).not.toBe('')
  localStorage.removeItem('address')
  await beginLogin(login)
  expect(address.value).toBe('')
})

test('a clearing never removes what it keeps, which another tab would take for a logout', () => {
  Object.assign(systemStore, { ...login, lastTime: 1 })
  const remove = vi.spyOn(Storage.prototype, 'removeItem')
  clearStorageBut(['userToken'])
  expect(remove).not.toHaveBeenCalledWith('systemStore-userToken')
  expect([systemStore.userToken, systemStore.lastTime]).toEqual(['token', null])
})
