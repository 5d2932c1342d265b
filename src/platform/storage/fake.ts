import { singleTexts } from "./singleTexts";
import type { Batch, Entry, KeyRange, TextStorage, WriteResult } from "./types";

/** For tests: the texts in the device's storage. */
export const stored = new Map<string, string>();
/** Errors for the next operations, one each; an operation without one succeeds. */
export const failures = { read: [] as Error[], write: [] as Error[] };
/** Delay of each storage operation. With Infinity it never finishes. */
export const pace = { delayMs: () => 0 };
/** Every batch written, in order. */
export const writes: (Batch & { at: number })[] = [];
/** Number of calls of `protect`. */
export let protections = 0;

const listeners = new Set<(news: unknown) => void>();

/** Deletes all texts, as a browser does when the disk is full. */
export function deleteAll(): void {
  stored.clear();
  for (const listener of listeners) listener(null);
}

async function answer(errors: Error[]): Promise<void> {
  const delayMs = pace.delayMs();
  if (delayMs === Infinity) await new Promise(() => {});
  if (delayMs > 0) await new Promise((resolve) => setTimeout(resolve, delayMs));
  const failure = errors.shift();
  if (failure) throw failure;
}

async function read(ranges: readonly KeyRange[]): Promise<Entry[]> {
  await answer(failures.read);
  const entries = [...stored].sort(([a], [b]) => (a < b ? -1 : 1));
  return ranges.flatMap(([first, last]) =>
    entries.filter(([key]): boolean => key >= first && key <= last).map((entry): Entry => entry),
  );
}

async function write(batch: Batch): Promise<WriteResult> {
  await answer(failures.write);
  const { add = [], after, remove = [], put = [] } = batch;
  if (add.some(([key]) => stored.has(key))) return "taken";
  const isAlone = after !== undefined && !stored.has(after);
  for (const [first, last] of remove) {
    for (const key of stored.keys()) if (key >= first && key <= last) stored.delete(key);
  }
  for (const [key, text] of [...add, ...put]) stored.set(key, text);
  writes.push({ ...batch, at: Date.now() });
  return isAlone ? "alone" : "written";
}

export const storage: TextStorage = {
  read,
  write,
  ...singleTexts({ read, write }),
  protect: () => void (protections += 1),
  // All windows of a test share this storage, so each receives its own messages, too.
  tellOthers(news) {
    const copy: unknown = structuredClone(news);
    for (const listener of listeners) queueMicrotask(() => listener(copy));
  },
  onNews(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
