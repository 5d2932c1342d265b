const NAME = "pellmora";
const STORE = "texts";

let database: IDBDatabase | null = null;
let opening: Promise<IDBDatabase> | null = null;

const closeListeners = new Set<() => void>();

/** Called when the browser or another page closes the database, which may also have deleted it. */
export function onDatabaseClosed(listener: () => void): () => void {
  closeListeners.add(listener);
  return () => closeListeners.delete(listener);
}

function forget(): void {
  database = opening = null;
}

function closed(): void {
  forget();
  for (const listener of closeListeners) listener();
}

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(NAME);
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      database = request.result;
      database.onclose = closed;
      database.onversionchange = () => {
        request.result.close();
        closed();
      };
      resolve(database);
    };
  });
}

function begin(mode: IDBTransactionMode): IDBObjectStore | undefined {
  try {
    return database?.transaction(STORE, mode).objectStore(STORE);
  } catch {
    // The connection is closing.
    forget();
    return undefined;
  }
}

/**
 * Runs an operation in a transaction. If the database is open, the transaction starts
 * synchronously, so that a change is being saved before the page is redrawn.
 */
export function transact<T>(
  mode: IDBTransactionMode,
  operation: (store: IDBObjectStore) => Promise<T>,
): Promise<T> {
  const store = begin(mode);
  if (store) return operation(store);
  opening ??= open();
  opening.catch(forget);
  return opening.then((opened) => operation(opened.transaction(STORE, mode).objectStore(STORE)));
}
