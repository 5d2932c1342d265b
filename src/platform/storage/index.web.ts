import { promisifyRequest } from "idb-keyval";
import { forgetOfflineFiles } from "@/platform/offline/files.web";
import { onDatabaseClosed, transact } from "./database.web";
import { singleTexts } from "./singleTexts";
import type { Batch, Entry, KeyRange, LastWords, TextStorage } from "./types";

const channel =
  typeof BroadcastChannel === "undefined" ? null : new BroadcastChannel("pellmora-news");

// A browser short of space may clear what a page keeps unless the page has asked for it to stay.
void navigator.storage?.persist?.().catch(() => false);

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

const writeOnce = ({ free, after, add = [], remove = [], put = [] }: Batch) =>
  transact("readwrite", (store) => {
    const { transaction } = store;
    function change(): void {
      for (const [key, text] of add) store.add(text, key);
      for (const range of remove) store.delete(between(range));
      for (const [key, text] of put) store.put(text, key);
      // Spares a page that is being closed the way back and forth.
      transaction.commit?.();
    }
    let isRefused = false;
    const inTheWay = free && store.count(between(free));
    const before = after === undefined ? undefined : store.count(after);
    // Answers come in the order of the questions.
    const last = before ?? inTheWay;
    if (last) {
      last.onsuccess = () => {
        isRefused = Boolean(inTheWay?.result) || before?.result === 0;
        if (!isRefused) change();
      };
    } else {
      change();
    }
    return new Promise<boolean>((resolve, reject) => {
      transaction.oncomplete = () => resolve(!isRefused);
      transaction.onabort = () => {
        if (transaction.error?.name === "ConstraintError") resolve(false);
        else reject(transaction.error);
      };
    });
  });

/** Where space is short, the user's data counts more than the offline copy of the app's files. */
async function write(batch: Batch): Promise<boolean> {
  try {
    return await writeOnce(batch);
  } catch (error) {
    const isFull = error instanceof DOMException && error.name === "QuotaExceededError";
    if (!isFull || !(await forgetOfflineFiles())) throw error;
    return writeOnce(batch);
  }
}

export const storage: TextStorage = {
  read,
  write,
  ...singleTexts({ read, write }),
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

const WORDS_PREFIX = "pellmora-last-words";

export const lastWords: LastWords = {
  all() {
    try {
      return Object.entries<string>(localStorage)
        .filter(([key]) => key.startsWith(WORDS_PREFIX))
        .map(([key, words]) => [key.slice(WORDS_PREFIX.length), words]);
    } catch {
      return [];
    }
  },
  leave(name, words) {
    try {
      localStorage.setItem(WORDS_PREFIX + name, words);
      return true;
    } catch {
      // Not allowed, or too much for it: the ordinary write has to do.
      return false;
    }
  },
  forget(name) {
    try {
      localStorage.removeItem(WORDS_PREFIX + name);
    } catch {
      // Where nothing may be kept there is nothing to forget.
    }
  },
};
