import { createStore, promisifyRequest } from "idb-keyval";
import type { LogFiles } from "./types";

/**
 * Log files, each stored as numbered pieces, since browsers have no documents folder. The first
 * piece of a file is 0.
 */
const pieces = createStore("pellmora-gps-logs", "pieces");
type PieceKey = [name: string, number: number];

/**
 * Prefix for text kept in localStorage while the page is hidden. It is saved synchronously, whereas
 * closing the page aborts pending IndexedDB writes.
 */
const TAIL_PREFIX = "pellmora-gps-log-tail";

/** Key range of all pieces of a file: IndexedDB sorts arrays after numbers. */
const piecesOf = (name: string) => IDBKeyRange.bound([name], [name, []]);

let lastNumber = 0;
/** Based on the time, so that pieces of a later page load come after earlier ones. */
function nextNumber(): number {
  lastNumber = Math.max(Date.now(), lastNumber + 1);
  return lastNumber;
}

function put(key: PieceKey, text: string): Promise<void> {
  return pieces("readwrite", (store) => {
    store.put(text, key);
    store.transaction.commit?.();
    return promisifyRequest(store.transaction);
  });
}

function saveTail(key: PieceKey, text: string): () => void {
  const name = TAIL_PREFIX + JSON.stringify(key);
  try {
    localStorage.setItem(name, text);
    return () => localStorage.removeItem(name);
  } catch {
    // Storage is blocked or full: only the pending IndexedDB write remains.
    return () => {};
  }
}

/** Moves text that an earlier page left in localStorage to IndexedDB; safe to repeat. */
async function moveTails(): Promise<void> {
  for (const [name, text] of Object.entries<string>(localStorage)) {
    if (!name.startsWith(TAIL_PREFIX)) continue;
    await put(JSON.parse(name.slice(TAIL_PREFIX.length)) as PieceKey, text);
    localStorage.removeItem(name);
  }
}
let takenIn: Promise<void> | null = null;
const whenTailsMoved = () => (takenIn ??= moveTails().catch(() => {}));

export const logFiles: LogFiles = {
  platform: "browser",
  create: (name, text) =>
    pieces("readwrite", async (store) => {
      if ((await promisifyRequest(store.count(piecesOf(name)))) > 0) return false;
      store.put(text, [name, 0] satisfies PieceKey);
      await promisifyRequest(store.transaction);
      return true;
    }),
  async append(name, text) {
    const key: PieceKey = [name, nextNumber()];
    const forget = document.visibilityState === "hidden" ? saveTail(key, text) : () => {};
    await put(key, text);
    forget();
  },
  async names() {
    await whenTailsMoved();
    const keys = await pieces("readonly", (store) => promisifyRequest(store.getAllKeys()));
    return [...new Set((keys as PieceKey[]).map(([name]) => name))];
  },
  async read(name) {
    await whenTailsMoved();
    const texts = await pieces("readonly", (store) =>
      promisifyRequest<string[]>(store.getAll(piecesOf(name))),
    );
    if (texts.length === 0) throw new Error(`There is no log ${name}`);
    return texts.join("");
  },
  remove: (name) =>
    pieces("readwrite", (store) => {
      store.delete(piecesOf(name));
      return promisifyRequest(store.transaction);
    }),
  uri: (name) => `pellmora-documents:///gps-logs/${name}`,
};
