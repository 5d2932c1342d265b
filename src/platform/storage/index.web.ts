import { promisifyRequest } from "idb-keyval";
import { forgetOfflineFiles } from "@/platform/offline/files.web";
import { isProcessLost, onDatabaseClosed, transact } from "./database.web";
import { singleTexts } from "./singleTexts";
import type { Batch, Entry, KeyRange, TextStorage, WriteResult } from "./types";

/** Opens the channel to the app's other windows. Firefox throws if all cookies are blocked. */
function openChannel(): BroadcastChannel | null {
  try {
    return new BroadcastChannel("pellmora-news");
  } catch {
    return null;
  }
}

const channel = openChannel();

let protection: Promise<boolean> | undefined;

const between = (range: KeyRange) => IDBKeyRange.bound(...range);

async function read(ranges: readonly KeyRange[]): Promise<Entry[]> {
  const found = await transact("readonly", (store) =>
    Promise.all(
      ranges.map(async (range) => {
        const [keys, texts] = await Promise.all([
          promisifyRequest(store.getAllKeys(between(range))),
          promisifyRequest<string[]>(store.getAll(between(range))),
        ]);
        return keys.map((key, index): Entry => [String(key), texts[index]!]);
      }),
    ),
  );
  return found.flat();
}

function writeTo(
  store: IDBObjectStore,
  { add = [], after, remove = [], put = [] }: Batch,
): Promise<WriteResult> {
  const { transaction } = store;
  const before = after === undefined ? undefined : store.count(after);
  // Aborts the transaction if the key exists.
  for (const [key, text] of add) store.add(text, key);
  for (const range of remove) store.delete(between(range));
  for (const [key, text] of [...add, ...put]) store.put(text, key);
  // Commit without waiting for the results of the requests, in case the page is closing.
  transaction.commit?.();
  return new Promise<WriteResult>((resolve, reject) => {
    transaction.oncomplete = () => resolve(before?.result === 0 ? "alone" : "written");
    transaction.onabort = () => {
      if (transaction.error?.name === "ConstraintError") resolve("taken");
      else reject(transaction.error);
    };
  });
}

/**
 * Writes a batch. If the write is aborted, deletes the offline copy of the app's files and tries again:
 * the disk may be full, for which browsers have several errors. The copy stays if the database can't be
 * opened or its process has ended, since the app may not start without it.
 */
async function write(batch: Batch): Promise<WriteResult> {
  let isOpen = false;
  const attempt = () =>
    transact("readwrite", (store) => {
      isOpen = true;
      return writeTo(store, batch);
    });
  try {
    return await attempt();
  } catch (error) {
    if (!isOpen || isProcessLost(error) || !(await forgetOfflineFiles())) throw error;
    return attempt();
  }
}

export const storage: TextStorage = {
  read,
  write,
  ...singleTexts({ read, write }),
  protect() {
    // Once per page: Firefox would ask again each time.
    protection ??= navigator.storage?.persist?.().catch(() => false);
  },
  tellOthers: (news) => channel?.postMessage(news),
  onNews(listener) {
    const onMessage = (event: MessageEvent<unknown>) => listener(event.data);
    channel?.addEventListener("message", onMessage);
    const stop = onDatabaseClosed(() => listener(null));
    return () => {
      channel?.removeEventListener("message", onMessage);
      stop();
    };
  },
};
