import { createStore, promisifyRequest } from "idb-keyval";
import { singleTexts } from "./singleTexts";
import type { Batch, Entry, KeyRange, LastWords, TextStorage } from "./types";

const texts = createStore("pellmora", "texts");
const channel =
  typeof BroadcastChannel === "undefined" ? null : new BroadcastChannel("pellmora-news");

// A browser short of space may clear what a page keeps unless the page has asked for it to stay.
void navigator.storage?.persist?.().catch(() => false);

async function read(ranges: readonly KeyRange[]): Promise<Entry[]> {
  const found = await texts("readonly", (store) =>
    Promise.all(
      ranges.map(async ([first, last]) => {
        const range = IDBKeyRange.bound(first, last);
        const [keys, values] = await Promise.all([
          promisifyRequest(store.getAllKeys(range)),
          promisifyRequest<string[]>(store.getAll(range)),
        ]);
        return keys.map((key, index): Entry => [String(key), values[index]!]);
      }),
    ),
  );
  return found.flat();
}

async function write({ expected, remove = [], put = [] }: Batch): Promise<boolean> {
  return texts("readwrite", (store) => {
    const { transaction } = store;
    let isExpected = true;
    function change(): void {
      for (const [first, last] of remove) store.delete(IDBKeyRange.bound(first, last));
      for (const [key, text] of put) store.put(text, key);
      // Spares a page that is being closed the way back and forth.
      transaction.commit?.();
    }
    if (expected) {
      const [key, text] = expected;
      const found = store.get(key);
      found.onsuccess = () => {
        isExpected = (found.result ?? null) === text;
        if (isExpected) change();
      };
    } else {
      change();
    }
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(isExpected);
      transaction.onabort = () => reject(transaction.error);
    });
  });
}

export const storage: TextStorage = {
  read,
  write,
  ...singleTexts({ read, write }),
  tellOthers: (news) => channel?.postMessage(news),
  onNews(listener) {
    if (!channel) return () => {};
    const onMessage = (event: MessageEvent<unknown>) => listener(event.data);
    channel.addEventListener("message", onMessage);
    return () => channel.removeEventListener("message", onMessage);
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
