import { reloadPage } from "@/platform/reload/index.web";

const NAME = "pellmora";
const STORE = "texts";

let database: IDBDatabase | null = null;
let opening: Promise<IDBDatabase> | null = null;

let wasOpen = false;

const closeListeners = new Set<() => void>();

/** Called when the browser or another page closes the database, which may also have deleted it. */
export function onDatabaseClosed(listener: () => void): () => void {
  closeListeners.add(listener);
  return () => closeListeners.delete(listener);
}

/** Safari's error once it has ended the process of its databases. The page can't connect to the next one. */
export const isProcessLost = (error: unknown) => /refresh the page/i.test(String(error));

/** Reloads the page if that opens the database again; otherwise rejects with the error. */
function reloadIfLost(error: unknown): Promise<never> {
  if (!wasOpen || !isProcessLost(error) || !reloadPage()) throw error;
  return new Promise(() => {});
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
      wasOpen = true;
      database.onclose = () => {
        closed();
        // Tells at once whether the page must reload: a write under way may never end.
        transact("readonly", async () => {}).catch(() => {});
      };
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
  if (store) return operation(store).catch(reloadIfLost);
  opening ??= open();
  opening.catch(forget);
  return opening
    .then((opened) => operation(opened.transaction(STORE, mode).objectStore(STORE)))
    .catch(reloadIfLost);
}
