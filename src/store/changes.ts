import { SAVED_FIELDS, type FieldName, type StateFields } from "./fields";

/** Collections in which each record counts for itself; any other field changes as a whole. */
const COLLECTIONS: ReadonlySet<FieldName> = new Set<FieldName>([
  "pins",
  "trashedPins",
  "groups",
  "guesses",
  "pendingAltitudePinIds",
  "hiddenCompassGroupIds",
  "trails",
  "trailNav",
  "trophies",
]);
const NEWEST_FIRST: ReadonlySet<string> = new Set<FieldName>(["pins", "trashedPins"]);

type Entry = [key: string, record: unknown];

interface RecordChanges {
  added: Entry[];
  changed: Entry[];
  gone: string[];
}

/** What was done to the saved fields, small enough to be kept for itself, also as JSON. */
export type Changes = Partial<Record<FieldName, { value: unknown } | RecordChanges>>;

function recordsOf(collection: unknown): Map<string, unknown> {
  const entries = Array.isArray(collection)
    ? collection.map((item): Entry => [typeof item === "string" ? item : item.id, item])
    : Object.entries(collection as object);
  return new Map(entries);
}

function recordChanges(before: unknown, after: unknown): RecordChanges {
  const [old, current] = [recordsOf(before), recordsOf(after)];
  const touched = [...current].filter(([key, record]) => old.get(key) !== record);
  return {
    added: touched.filter(([key]) => !old.has(key)),
    changed: touched.filter(([key]) => old.has(key)),
    gone: [...old.keys()].filter((key) => !current.has(key)),
  };
}

/** Null when nothing has changed. */
export function changesBetween(before: StateFields, after: StateFields): Changes | null {
  const touched = SAVED_FIELDS.filter((name) => !Object.is(before[name], after[name]));
  if (touched.length === 0) return null;
  return Object.fromEntries(
    touched.map((name) => [
      name,
      COLLECTIONS.has(name) ? recordChanges(before[name], after[name]) : { value: after[name] },
    ]),
  );
}

/** Does the same again to another state. What is gone there stays gone. */
export function withChanges(state: StateFields, changes: Changes): Partial<StateFields> {
  const next: Record<string, unknown> = {};
  for (const [name, change] of Object.entries(changes)) {
    if ("value" in change) {
      next[name] = change.value;
      continue;
    }
    const collection = state[name as FieldName];
    const records = recordsOf(collection);
    for (const key of change.gone) records.delete(key);
    for (const [key, record] of [...change.changed, ...change.added]) {
      if (records.has(key)) records.set(key, record);
    }
    const fresh = change.added.filter(([key]) => !records.has(key));
    const all = NEWEST_FIRST.has(name) ? [...fresh, ...records] : [...records, ...fresh];
    next[name] = Array.isArray(collection)
      ? all.map(([, record]) => record)
      : Object.fromEntries(all);
  }
  return next;
}
