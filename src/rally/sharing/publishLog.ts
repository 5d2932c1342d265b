import * as v from "valibot";
import { rlog } from "@/location/log";
import { storage } from "@/platform/storage";

const KEY = "pellmora.rally.publishLog";
const MOST_ENTRIES = 300;

const entrySchema = v.object({
  /** When it was sent. */
  at: v.number(),
  /** When the position was taken. */
  fixedAt: v.optional(v.number()),
  lat: v.number(),
  lng: v.number(),
  accuracy: v.nullable(v.number()),
  source: v.picklist(["task", "boost", "wake", "immediate", "fallback"]),
  status: v.picklist(["pending", "ok", "failed"]),
  transport: v.optional(v.picklist(["rest", "socket"])),
  reason: v.optional(v.string()),
});

/** One attempt to share the user's own position. */
export type RallyPublishLogEntry = v.InferOutput<typeof entrySchema>;
export type PublishSource = RallyPublishLogEntry["source"];

/** Oldest first. */
let entries: RallyPublishLogEntry[] = [];

/** What the processes before this one have sent. */
const merged = storage
  .getItem(KEY)
  .then((text) => {
    if (text === null) return;
    const present = new Set(entries.map(({ at }) => at));
    const earlier = v.parse(v.array(entrySchema), JSON.parse(text));
    entries = [...earlier.filter(({ at }) => !present.has(at)), ...entries]
      .toSorted((a, b) => a.at - b.at)
      .slice(-MOST_ENTRIES);
  })
  .catch(() => {});

/** Say it after every change to an entry, too. */
export function keepPublishLog(): void {
  // What was kept before must have been read, or this would write over it.
  void merged.then(() => storage.setItem(KEY, JSON.stringify(entries))).catch(() => {});
}

export function addToPublishLog(entry: RallyPublishLogEntry): void {
  entries = [...entries, entry].slice(-MOST_ENTRIES);
  keepPublishLog();
}

/** Newest first. */
export async function loadRallyPublishLog(): Promise<readonly RallyPublishLogEntry[]> {
  await merged;
  return entries.toReversed();
}

export async function clearRallyPublishLog(): Promise<void> {
  await merged;
  const { length } = entries;
  entries = [];
  await storage.write({ remove: [[KEY, KEY]] }).catch(() => {});
  rlog(`[rally] publish log cleared (${length} ${length === 1 ? "entry" : "entries"} discarded)`);
}
