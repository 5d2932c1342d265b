import type { Entry, KeyRange } from "@/platform/storage/types";
import type { Changes } from "./changes";
import { type FieldName, FIELDS, type StateFields } from "./fields";
import { isApart } from "./fieldKinds";
import { snapshotText } from "./snapshotText";

/**
 * How the state lies in the device's storage: one text holds all but what may be large. Each trail has
 * an entry of its own, and a recording one for each piece that it has grown by. Notes hold the
 * changes since the text was written, by number; the text names the last one in it.
 */
export const MAIN_KEY = "pellmora-store";
const LAST = "\uffff";
const key = (...names: string[]) => [MAIN_KEY, ...names].join("/");
const under = (...names: string[]): KeyRange => [key(...names, ""), key(...names, LAST)];
/** Numbers of one length lie in their order. */
const ordered = (count: number) => String(count).padStart(12, "0");
const noteKey = (number: number) => key("notes", ordered(number));

export const ALL_ENTRIES: readonly KeyRange[] = [[MAIN_KEY, MAIN_KEY], under()];
/** Where the notes after a number lie. Who finds any there that it didn't write has missed changes. */
export const notesAfter = (number: number): KeyRange => [noteKey(number + 1), key("notes", LAST)];
/** So many notes stay after they were taken into the text, so that no other takes their numbers. */
const NOTES_KEPT = 100;

export function noteEntry(number: number, changes: Changes): Entry {
  return [noteKey(number), JSON.stringify(changes)];
}

/** The note that stays for as long as the text contains no later change. */
export const markOf = (textNumber: number) => (textNumber > 0 ? noteKey(textNumber) : undefined);

/** The notes before the last ones, but for the text's own. */
function oldNotes(number: number, textNumber: number): KeyRange[] {
  const last = number - NOTES_KEPT;
  const before: KeyRange = [key("notes", ""), noteKey(Math.min(last, textNumber - 1))];
  return last > textNumber ? [before, [noteKey(textNumber + 1), noteKey(last)]] : [before];
}

interface Writes {
  remove: KeyRange[];
  put: Entry[];
}

function apartEntries(name: FieldName, change: NonNullable<Changes[FieldName]>): Writes {
  const remove: KeyRange[] = [];
  const put: Entry[] = [];
  if ("kept" in change) {
    remove.push([key(name, ordered(change.kept)), key(name, LAST)]);
    const isNeeded = change.kept > 0 || change.added.length > 0;
    if (isNeeded) put.push([key(name, ordered(change.kept)), JSON.stringify(change.added)]);
  } else if ("gone" in change) {
    for (const gone of change.gone) remove.push([key(name, gone), key(name, gone)]);
    for (const [id, record] of [...change.added, ...change.changed]) {
      put.push([key(name, id), JSON.stringify(record)]);
    }
  }
  return { remove, put };
}

/**
 * Brings what is stored to a state, as the change of this number: the text is written if anything in
 * it has changed or been noted, and of the large records those that have changed.
 */
export function wholeBatch(
  number: number,
  state: StateFields,
  changes: Changes,
  { textNumber, isNoted }: { textNumber: number; isNoted: boolean },
): Writes {
  const remove = oldNotes(number, textNumber);
  const put: Entry[] = [];
  let isTextNew = isNoted;
  for (const [name, change] of Object.entries(changes) as [FieldName, Changes[FieldName]][]) {
    if (!change) continue;
    if (isApart(FIELDS[name])) {
      const apart = apartEntries(name, change);
      remove.push(...apart.remove);
      put.push(...apart.put);
    } else {
      isTextNew = true;
    }
  }
  if (isTextNew) {
    put.push([MAIN_KEY, snapshotText(state, number)]);
    remove.push(heardLongAgo());
  }
  return { remove, put };
}

/** Names the last change of a page that the storage contains. */
export function heardEntry(page: string, count: number): Entry {
  return [key("heard", page), String(count)];
}
export const HEARD = under("heard");

/** A page whose last words nobody has read in this time has left none. Names begin with the time. */
const HEARD_RETENTION_MS = 30 * 86_400_000;

function heardLongAgo(): KeyRange {
  return [key("heard", ""), key("heard", (Date.now() - HEARD_RETENTION_MS).toString(36))];
}
