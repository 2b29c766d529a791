// Serves the installed UI package. Whatever the package does not hold goes to the network as usual.
const POINTER = 'oskavel-package'

self.addEventListener('install', () => self.skipWaiting())

async function fromPackage(address) {
  const pointer = await caches.match(POINTER, { cacheName: POINTER })
  if (!pointer) return undefined
  const { cacheName } = await pointer.json()
  return caches.match(address.replace(/[?#].*/, '').replace(/\/$/, '/index.html'), { cacheName })
}

self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.method !== 'GET' || !request.url.startsWith(self.registration.scope)) return
  event.respondWith(
    fromPackage(request.url)
      .catch(() => undefined)
      .then((response) => response ?? fetch(request)),
  )
})
