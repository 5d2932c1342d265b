import * as v from "valibot";
import { storage } from "@/platform/storage";

const MAX_ENTRIES = 300;
const storedSchema = v.pipe(v.string(), v.parseJson(), v.array(v.looseObject({ at: v.number() })));

/** A log for developers that is stored on the device and goes on in the next process. */
export function storedLog<Entry extends { at: number }>(key: string) {
  /** Oldest first. */
  let entries: Entry[] = [];

  /** Loads the entries of earlier processes. Saving before that would overwrite them. */
  const merged = storage
    .getItem(key)
    .then((text) => {
      const present = new Set(entries.map(({ at }) => at));
      const stored = v.parse(storedSchema, text) as unknown[] as Entry[];
      entries = [...stored.filter(({ at }) => !present.has(at)), ...entries]
        .sort((a, b) => a.at - b.at)
        .slice(-MAX_ENTRIES);
    })
    .catch(() => {});

  /** Call it after changing an entry. */
  function save(): void {
    void merged.then(() => storage.setItem(key, JSON.stringify(entries))).catch(() => {});
  }

  return {
    save,
    add(entry: Entry): void {
      entries = [...entries, entry].slice(-MAX_ENTRIES);
      save();
    },
    /** Newest first. */
    async load(): Promise<Entry[]> {
      await merged;
      return entries.toReversed();
    },
    /** Returns the number of deleted entries as a text. */
    async clear(): Promise<string> {
      await merged;
      const { length } = entries;
      entries = [];
      await storage.write({ remove: [[key, key]] }).catch(() => {});
      return `${length} ${length === 1 ? "entry" : "entries"}`;
    },
  };
}
