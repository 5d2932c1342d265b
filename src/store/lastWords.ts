import { lastWords } from "@/platform/storage";
import { type Changes, readChanges } from "./changes";
import { isRecord } from "./readField";

/** Changes and their place among those of the page that made them. */
export interface Packet {
  count: number;
  changes: Changes;
}

function readPackets(text: string): Packet[] {
  let found: unknown;
  try {
    found = JSON.parse(text);
  } catch {
    return [];
  }
  // Up to release 1.10 a page left its changes as they were.
  if (!Array.isArray(found)) return [{ count: 1, changes: readChanges(found) }];
  return found
    .filter(isRecord)
    .map(({ count, changes }) => ({ count: Number(count), changes: readChanges(changes) }));
}

/**
 * What closed pages had no time to write, by page. What the storage has heard of is forgotten: done
 * again, it would undo all that has changed since.
 */
export function unheardWords(heard: ReadonlyMap<string, number>): Map<string, Packet[]> {
  const unheard = new Map<string, Packet[]>();
  for (const [page, text] of lastWords.all()) {
    const packets = readPackets(text).filter(({ count }) => count > (heard.get(page) ?? 0));
    if (packets.length > 0) unheard.set(page, packets);
    else lastWords.forget(page);
  }
  return unheard;
}
