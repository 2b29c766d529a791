// One password, encrypted under a key that the browser uses but never hands out. Without IndexedDB or
// Web Crypto (on plain http, say) nothing is remembered, so none of these functions rejects.

const DATABASE = 'kv-credentials'
const STORE = 'passwords'
const ENTRY = 'login'

interface Sealed {
  key: CryptoKey
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const bytesOf = (text: string) => new TextEncoder().encode(text)

/** Binding the account in means that the password opens for no other. */
const cipher = (iv: Sealed['iv'], account: string) => ({
  name: 'AES-GCM',
  iv,
  additionalData: bytesOf(account),
})

function inStore<Result>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<Result>) {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open(DATABASE)
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
    opening.onsuccess = () => resolve(opening.result)
    opening.onerror = () => reject(opening.error)
  }).then((database) =>
    new Promise<Result>((resolve, reject) => {
      const transaction = database.transaction(STORE, mode)
      const request = act(transaction.objectStore(STORE))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(transaction.error)
    }).finally(() => database.close()),
  )
}

export async function storePassword(account: string, password: string): Promise<void> {
  try {
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt(cipher(iv, account), key, bytesOf(password))
    await inStore('readwrite', (store) => store.put({ key, iv, data } satisfies Sealed, ENTRY))
  } catch {
    await removePassword()
  }
}

/** Empty when none is kept for this account. */
export async function readPassword(account: string): Promise<string> {
  try {
    const { key, iv, data } = await inStore<Sealed>('readonly', (store) => store.get(ENTRY))
    return new TextDecoder().decode(await crypto.subtle.decrypt(cipher(iv, account), key, data))
  } catch {
    return ''
  }
}

export async function removePassword(): Promise<void> {
  await inStore('readwrite', (store) => store.delete(ENTRY)).catch(() => {})
}
