/*
 * Rewrites the entries of an earlier layout as one main text, one entry per trail and one chunk of
 * recorded points. `convertEarlierBuilds` gathers everything in one `state` object: the text, what
 * was stored apart, newer notes, then the last words of closed pages. `apply` runs each set of
 * changes on that object through `changedField`, so later changes build on earlier ones and the
 * order must stay.
 */
import type { Entry } from "@/platform/storage/types";
import { defaultFields, FIELDS, type FieldName } from "@/store/fields";
import { isRecord, type Json } from "@/lib/isRecord";
import { keyOf } from "@/store/readField";
import { MAIN_KEY, lastRevision, POINTS, TRAILS, withEntries } from "./entries";
import { parsed } from "./storedTrail";

/**
 * Builds before 2027 had the trails in the text, or added notes to it: changes that it didn't contain
 * yet. Changes that a closed page had no time to write were left in the browser's localStorage.
 */
const NOTES = `${MAIN_KEY}/notes/`;
/** The last change that was written, for each page. */
const LAST_CHANGES = `${MAIN_KEY}/heard/`;

type Records = [key: string, record: unknown][];

interface Change {
  value?: unknown;
  /**
   * With `kept` set, these are bare points instead of pairs.
   */
  added: Records;
  changed: Records;
  gone: string[];
  /** Number of recorded points that stay; the others are replaced by `added`. */
  kept?: number;
}

function changedField(name: FieldName, old: unknown, change: Change): unknown {
  if ("value" in change) return change.value;
  if (change.kept !== undefined)
    return [...(old as unknown[]).slice(0, change.kept), ...change.added];
  const records = new Map<string, unknown>(
    Array.isArray(old) ? old.map((item) => [keyOf(item), item]) : Object.entries(old as Json),
  );
  for (const key of change.gone) records.delete(key);
  // A change to a record that is no longer there is skipped, so it can't bring a deleted one back.
  for (const [key, record] of change.changed) if (records.has(key)) records.set(key, record);
  const field = FIELDS[name];
  const isNewestFirst = field.kind === "list" && field.newestFirst;
  // Old b, a plus added c gives c, b, a if newest first, otherwise b, a, c. For a key on both
  // sides, the later spread supplies the record and the earlier one its place.
  const all = new Map(
    isNewestFirst ? [...change.added, ...records] : [...records, ...change.added],
  );
  return Array.isArray(old) ? [...all.values()] : Object.fromEntries(all);
}

function apply(state: Json, changes: unknown): void {
  for (const [name, change] of Object.entries(isRecord(changes) ? changes : {})) {
    // Each field is tried alone: one that throws keeps its old value, and the rest still apply.
    try {
      const old = state[name] ?? FIELDS[name as FieldName].initial;
      state[name] = changedField(name as FieldName, old, change as Change);
    } catch (error) {
      console.warn("[store] an unreadable change is left out", error);
    }
  }
}

/** Converts the entries to the current form; returns the same list if nothing changes. */
export function convertEarlierBuilds(entries: Entry[], lastWords: readonly Entry[]): Entry[] {
  if (entries.length + lastWords.length === 0) return entries;
  const text = entries.find(([key]) => key === MAIN_KEY)?.[1];
  const root = text === undefined ? { state: {} } : parsed(text);
  if (!isRecord(root) || !isRecord(root["state"])) return entries;
  const state = { ...root["state"] };
  const isEarlier =
    lastWords.length > 0 ||
    "trails" in state ||
    entries.some(([key]) => key.startsWith(NOTES) || key.startsWith(LAST_CHANGES)) ||
    lastRevision(entries) === 0;
  if (!isEarlier) return entries;

  const apart = entries.filter(([key]) => key.startsWith(TRAILS) || key.startsWith(POINTS));
  const { fields } = withEntries(defaultFields(), { remove: [], put: apart });
  // Trails in the text win over separate entries with the same id.
  state["trails"] = { ...fields.trails, ...(state["trails"] as object | undefined) };
  state["recordingPoints"] ??= fields.recordingPoints;

  const contained = Number(root["contains"] ?? 0);
  for (const [key, note] of entries) {
    // If the text contains changes up to 7, note 7 is skipped and note 8 applied.
    if (key.startsWith(NOTES) && Number(key.slice(NOTES.length)) > contained) {
      apply(state, parsed(note));
    }
  }
  const written = new Map(entries);
  for (const [page, words] of lastWords) {
    const found = parsed(words);
    const packets = Array.isArray(found) ? found : [{ count: 1, changes: found }];
    for (const { count, changes } of packets) {
      // For a page whose stored count is 4, packets 3 and 4 are skipped and 5 is applied.
      if (count > Number(written.get(LAST_CHANGES + page) ?? 0)) apply(state, changes);
    }
  }

  const { trails, recordingPoints, ...rest } = state;
  // `contains`, the notes and the page counts are left out, as their changes are now part of the
  // state.
  return [
    [MAIN_KEY, JSON.stringify({ state: rest })],
    ...Object.entries(trails as Json).map(([id, trail]): Entry => [
      TRAILS + id,
      JSON.stringify(trail),
    ]),
    [`${POINTS}0`, JSON.stringify(recordingPoints)],
  ];
}
