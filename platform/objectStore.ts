/** A part of the browser's own database: values of any kind under a text. */
interface ObjectStore {
  get(key: string): Promise<unknown>
  put(key: string, value: unknown): Promise<void>
  delete(key: string): Promise<void>
  clear(): Promise<void>
}

const names = ['secrets', 'files'] as const
let opened: Promise<IDBDatabase> | undefined

/** Nothing where there is no such database. */
export function objectStore(name: (typeof names)[number]): ObjectStore | undefined {
  if (!('indexedDB' in globalThis)) return undefined
  // The start waits for it: it opens while the rest of the code is still read.
  void open()
  const run = async (mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest) => {
    const transaction = (await open()).transaction(name, mode)
    const request = ask(transaction.objectStore(name))
    return new Promise<unknown>((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = transaction.onerror = () => reject(transaction.error ?? request.error)
    })
  }
  return {
    get: key => run('readonly', store => store.get(key)),
    put: async (key, value) => void (await run('readwrite', store => store.put(value, key))),
    delete: async key => void (await run('readwrite', store => store.delete(key))),
    clear: async () => void (await run('readwrite', store => store.clear())),
  }
}

function open() {
  opened ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('frondaria', 1)
    request.onupgradeneeded = () => names.forEach(name => request.result.createObjectStore(name))
    request.onsuccess = () => {
      // As when somebody clears the browser's data.
      request.result.onclose = () => (opened = undefined)
      resolve(request.result)
    }
    request.onerror = () => reject(request.error)
  })
  opened.catch(() => (opened = undefined))
  return opened
}
