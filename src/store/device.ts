import { lastWords, storage } from "@/platform/storage";
import type { Batch } from "@/platform/storage/types";
import { type Changes, changesBetween } from "./changes";
import { heardEntry, MAIN_KEY, markOf, noteEntry, notesAfter, wholeBatch } from "./entries";
import { defaultFields, type StateFields } from "./fields";
import { type Packet, unheardWords } from "./lastWords";
import type { StoredState } from "./readEntries";
import { pickApart, withoutApart } from "./stateParts";

/** What the device holds, as far as this page knows: all else has still to be written. */
export type Held = Pick<StoredState, "fields" | "number" | "textNumber" | "isNoted">;

/** Writes for one page of the app; the page takes care that only one write is underway. */
export function createDevice(page: string) {
  let held: Held = { fields: defaultFields(), number: 0, textNumber: 0, isNoted: false };
  let writes = 0;
  let underway: (Packet & { reached: StateFields }) | null = null;
  /** The last change in the last words that were left here. */
  let lastSaid = 0;
  /** The same of closed pages whose words were taken in. */
  const heard = new Map<string, number>();

  function settleWords(write: number, pages: Iterable<string>): void {
    for (const other of pages) {
      lastWords.forget(other);
      heard.delete(other);
    }
    if (lastSaid > 0 && write >= lastSaid) {
      lastWords.forget(page);
      lastSaid = 0;
    }
  }

  return {
    held: () => held,
    hold: (next: Partial<Held>) => void (held = { ...held, ...next }),

    /** Resolves false when the device holds something else than this page believes. */
    async write(state: StateFields, changes: Changes, asWhole: boolean): Promise<boolean> {
      const number = held.number + 1;
      const reached = asWhole ? state : { ...state, ...pickApart(held.fields) };
      const batch: Batch = asWhole
        ? {
            free: notesAfter(held.number),
            after: markOf(held.textNumber),
            // Should the text be lost, or an old release write over it, this brings back what was new.
            add: [noteEntry(number, withoutApart(changes))],
            ...wholeBatch(number, state, changes, held),
          }
        : { add: [noteEntry(number, changes)] };
      const count = ++writes;
      const others = new Map(heard);
      const pages = [...others, [page, count] as const].map((entry) => heardEntry(...entry));
      underway = { count, changes, reached };
      try {
        const isDone = await storage.write({ ...batch, put: [...(batch.put ?? []), ...pages] });
        if (!isDone) return false;
      } finally {
        underway = null;
      }
      const isTextNew = batch.put?.some(([key]) => key === MAIN_KEY);
      const textNumber = isTextNew ? number : held.textNumber;
      held = { fields: reached, number, textNumber, isNoted: !asWhole };
      settleWords(count, others.keys());
      return true;
    },

    /** A page may be gone before a write is done: what is new in it is kept at once. */
    leaveWords(state: StateFields): void {
      const rest = changesBetween(underway?.reached ?? held.fields, state);
      const packets: Packet[] = [];
      if (underway) packets.push({ count: underway.count, changes: underway.changes });
      if (rest) packets.push({ count: writes + 1, changes: rest });
      const last = packets.at(-1);
      if (!last) return;
      const small = packets.map(({ count, changes }) => ({
        count,
        changes: withoutApart(changes),
      }));
      const isLeft = [packets, small].some((words) => lastWords.leave(page, JSON.stringify(words)));
      if (isLeft) lastSaid = last.count;
    },

    /** What pages that were closed had no time to write. It counts as heard with the next write. */
    hearWords(contained: ReadonlyMap<string, number>): Changes[] {
      const changes: Changes[] = [];
      for (const [other, packets] of unheardWords(contained)) {
        if (other === page || heard.has(other)) continue;
        heard.set(other, packets.at(-1)!.count);
        changes.push(...packets.map((packet) => packet.changes));
      }
      return changes;
    },
  };
}
