import { createStore, promisifyRequest } from "idb-keyval";
import type { LogFiles } from "./types";

/**
 * A page has no documents folder: each file is kept in pieces, in the order of their numbers. Its
 * first piece is 0.
 */
const pieces = createStore("pellmora-gps-logs", "pieces");
type PieceKey = [name: string, number: number];

/** Kept before a call returns: a browser ends a closed page, and with it writes that have begun. */
const TAIL_PREFIX = "pellmora-gps-log-tail";

/** A list is greater than any number. */
const piecesOf = (name: string) => IDBKeyRange.bound([name], [name, []]);

let lastNumber = 0;
/** Also pieces that a later page adds come after the earlier ones. */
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

function leaveTail(key: PieceKey, text: string): () => void {
  const name = TAIL_PREFIX + JSON.stringify(key);
  try {
    localStorage.setItem(name, text);
    return () => localStorage.removeItem(name);
  } catch {
    // Not allowed, or too much for it: the write that has begun has to do.
    return () => {};
  }
}

/** What an earlier page left. A piece that was written after all is written again, as it was. */
async function takeInTails(): Promise<void> {
  for (const [name, text] of Object.entries<string>(localStorage)) {
    if (!name.startsWith(TAIL_PREFIX)) continue;
    await put(JSON.parse(name.slice(TAIL_PREFIX.length)) as PieceKey, text);
    localStorage.removeItem(name);
  }
}
let takenIn: Promise<void> | null = null;
const tailsTakenIn = () => (takenIn ??= takeInTails().catch(() => {}));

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
    const forget = document.visibilityState === "hidden" ? leaveTail(key, text) : () => {};
    await put(key, text);
    forget();
  },
  async names() {
    await tailsTakenIn();
    const keys = await pieces("readonly", (store) => promisifyRequest(store.getAllKeys()));
    return [...new Set((keys as PieceKey[]).map(([name]) => name))];
  },
  async read(name) {
    await tailsTakenIn();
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
