import { createStore, getMany, set } from "idb-keyval";
import type { KeyValueStorage, LastWords } from "./types";

const texts = createStore("pellmora", "texts");
const channel =
  typeof BroadcastChannel === "undefined" ? null : new BroadcastChannel("pellmora-texts");

/** Each replaced text has a mark beside it; these are the ones this window last read or wrote. */
const marks = new Map<string, number | undefined>();
const markKey = (key: string) => `${key}.mark`;

// A browser short of space may clear what a page keeps unless the page has asked for it to stay.
void navigator.storage?.persist?.().catch(() => false);

/** Puts text and mark down together, if the mark found there is the expected one. */
function putOver(
  expected: number | undefined,
  [key, value, mark]: [string, string, number],
): Promise<boolean> {
  return texts("readwrite", (store) => {
    const { transaction } = store;
    let isExpected = false;
    const found = store.get(markKey(key));
    found.onsuccess = () => {
      isExpected = found.result === expected;
      if (!isExpected) return;
      store.put(mark, markKey(key));
      store.put(value, key);
      // Spares a page that is being closed the way back and forth.
      transaction.commit?.();
    };
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(isExpected);
      transaction.onabort = () => reject(transaction.error);
    });
  });
}

export const storage: KeyValueStorage = {
  async getItem(key) {
    const [text, mark] = await getMany([key, markKey(key)], texts);
    marks.set(key, mark);
    return text ?? null;
  },
  setItem: (key, value) => set(key, value, texts),
  async replaceItem(key, value) {
    const expected = marks.get(key);
    const mark = Math.random();
    // At once: the next write may be issued before this one is done, and stands upon it.
    marks.set(key, mark);
    try {
      const done = await putOver(expected, [key, value, mark]);
      if (done) channel?.postMessage(key);
      return done;
    } catch (error) {
      if (marks.get(key) === mark) marks.set(key, expected);
      throw error;
    }
  },
  onChangedElsewhere(listener) {
    if (!channel) return () => {};
    const onMessage = (event: MessageEvent<string>) => listener(event.data);
    channel.addEventListener("message", onMessage);
    return () => channel.removeEventListener("message", onMessage);
  },
};

const WORDS_KEY = "pellmora-last-words";

export const lastWords: LastWords = {
  read() {
    try {
      return localStorage.getItem(WORDS_KEY);
    } catch {
      return null;
    }
  },
  leave(words) {
    try {
      localStorage.setItem(WORDS_KEY, words);
      return true;
    } catch {
      // Not allowed, or too much for it: the ordinary write has to do.
      return false;
    }
  },
  forget(words) {
    if (lastWords.read() === words) localStorage.removeItem(WORDS_KEY);
  },
};
