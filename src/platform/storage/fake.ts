import type { KeyValueStorage } from "./types";

/** What a test finds and plants in the device's storage. */
export const stored = new Map<string, string>();
/** Errors for the coming operations, taken one each; an operation without one succeeds. */
export const failures = { read: [] as Error[], write: [] as Error[] };
/** Every text written, in order. */
export const writes: { key: string; value: string; at: number }[] = [];

const elsewhere = new Set<(key: string) => void>();

export function changeElsewhere(key: string, value: string): void {
  stored.set(key, value);
  for (const listener of elsewhere) listener(key);
}

export function resetStorage(): void {
  stored.clear();
  writes.length = 0;
  failures.read.length = 0;
  failures.write.length = 0;
}

export const storage: KeyValueStorage = {
  async getItem(key) {
    const failure = failures.read.shift();
    if (failure) throw failure;
    return stored.get(key) ?? null;
  },
  async setItem(key, value) {
    const failure = failures.write.shift();
    if (failure) throw failure;
    stored.set(key, value);
    writes.push({ key, value, at: Date.now() });
  },
  async removeItem(key) {
    stored.delete(key);
  },
  onChangedElsewhere(listener) {
    elsewhere.add(listener);
    return () => elsewhere.delete(listener);
  },
};
