import type { KeyValueStorage, LastWords } from "./types";

/** What a test finds and plants in the device's storage. */
export const stored = new Map<string, string>();
/** Errors for the coming operations, taken one each; an operation without one succeeds. */
export const failures = { read: [] as Error[], write: [] as Error[] };
/** Every text written, in order. */
export const writes: { key: string; value: string; at: number }[] = [];

const elsewhere = new Set<(key: string) => void>();
/** Keys whose text this window does not know. */
const unknown = new Set<string>();

/** Another window writes; this one hears of it later, or only when it writes itself. */
export function changeElsewhere(key: string, value: string, { heard = true } = {}): void {
  stored.set(key, value);
  unknown.add(key);
  if (heard) for (const listener of elsewhere) listener(key);
}

let words: string | null = null;

export const lastWords: LastWords = {
  read: () => words,
  leave(next) {
    words = next;
    return true;
  },
  forget(known) {
    if (words === known) words = null;
  },
};

export function resetStorage(): void {
  stored.clear();
  unknown.clear();
  words = null;
  writes.length = 0;
  failures.read.length = 0;
  failures.write.length = 0;
}

export const storage: KeyValueStorage = {
  async getItem(key) {
    const failure = failures.read.shift();
    if (failure) throw failure;
    unknown.delete(key);
    return stored.get(key) ?? null;
  },
  async setItem(key, value) {
    const failure = failures.write.shift();
    if (failure) throw failure;
    stored.set(key, value);
    writes.push({ key, value, at: Date.now() });
  },
  async replaceItem(key, value) {
    if (unknown.has(key)) return false;
    await storage.setItem(key, value);
    return true;
  },
  onChangedElsewhere(listener) {
    elsewhere.add(listener);
    return () => elsewhere.delete(listener);
  },
};
