/*
 * Describes the difference between two states and applies it to a third. `changesBetween` compares
 * the saved fields, and the field's kind decides whether a value is replaced whole, records are
 * merged by key or points are appended. The result survives JSON, and `readChanges` checks it
 * again after parsing, before `withChanges` can use it. Records and points are compared by
 * identity, so an edit has to create a new object to be noticed.
 */
import type { TrailPoint } from "@/geo/types";
import { type FieldName, FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import type { Field } from "./fieldKinds";
import { usablePoints } from "./places";
import { isRecord, keyOf, readRecord } from "./readField";

type Entry = [key: string, record: unknown];

/**
 * `added` and `changed` are separate because they differ when applied: an added record is inserted
 * where it is missing, a changed one is dropped there.
 */
interface RecordChanges {
  added: Entry[];
  changed: Entry[];
  gone: string[];
}

/** A list of points up to a place, and what follows there now. */
interface PointsChange {
  kept: number;
  added: TrailPoint[];
}

/** What was done to the saved fields, small enough to be kept for itself, also as JSON. */
export type Changes = Partial<Record<FieldName, { value: unknown } | RecordChanges | PointsChange>>;

/**
 * Gives lists and maps one form, in their own order. If two items share a key, the later one wins
 * at the place of the first.
 */
function recordsOf(collection: unknown): Map<string, unknown> {
  return new Map(
    Array.isArray(collection)
      ? collection.map((item): Entry => [keyOf(item), item])
      : Object.entries(collection as object),
  );
}

/**
 * From a, b to a new object for a plus c, this gives c as added, a as changed and b as gone. A
 * mere reordering gives three empty lists.
 */
function recordChanges(before: unknown, after: unknown): RecordChanges {
  const [old, current] = [recordsOf(before), recordsOf(after)];
  const touched = [...current].filter(([key, record]) => old.get(key) !== record);
  return {
    added: touched.filter(([key]) => !old.has(key)),
    changed: touched.filter(([key]) => old.has(key)),
    gone: [...old.keys()].filter((key) => !current.has(key)),
  };
}

function pointsChange(before: TrailPoint[], after: TrailPoint[]): PointsChange {
  let kept = 0;
  // With two old points and a third appended, this stops at 2 and only the third is added. A
  // cleared list gives 0 and no points.
  while (kept < after.length && before[kept] === after[kept]) kept++;
  return { kept, added: after.slice(kept) };
}

/** Null when nothing has changed. */
export function changesBetween(before: StateFields, after: StateFields): Changes | null {
  const changes: Changes = {};
  for (const name of SAVED_FIELDS) {
    const [old, current] = [before[name], after[name]];
    if (Object.is(old, current)) continue;
    const { kind } = FIELDS[name];
    if (kind === "value") changes[name] = { value: current };
    else if (kind === "points")
      changes[name] = pointsChange(old as TrailPoint[], current as TrailPoint[]);
    else changes[name] = recordChanges(old, current);
  }
  return Object.keys(changes).length > 0 ? changes : null;
}

function withRecords(collection: unknown, change: RecordChanges, newestFirst: boolean): unknown {
  const records = recordsOf(collection);
  for (const key of change.gone) records.delete(key);
  for (const [key, record] of [...change.changed, ...change.added]) {
    // Setting a key that exists keeps its position. An added record that is already here is
    // overwritten, so applying the same changes twice makes no duplicate.
    if (records.has(key)) records.set(key, record);
  }
  const fresh = change.added.filter(([key]) => !records.has(key));
  // With newestFirst, adding c to b, a gives c, b, a; otherwise new records go to the end.
  const all = newestFirst ? [...fresh, ...records] : [...records, ...fresh];
  return Array.isArray(collection) ? all.map(([, record]) => record) : Object.fromEntries(all);
}

/** Does the same again to another state. What is gone there stays gone. */
export function withChanges(state: StateFields, changes: Changes): Partial<StateFields> {
  const next: Record<string, unknown> = {};
  for (const [key, change] of Object.entries(changes)) {
    const name = key as FieldName;
    const field: Field = FIELDS[name];
    if ("value" in change) next[name] = change.value;
    else if ("kept" in change)
      next[name] = [...(state[name] as TrailPoint[]).slice(0, change.kept), ...change.added];
    else next[name] = withRecords(state[name], change, field.kind === "list" && field.newestFirst);
  }
  return next;
}

/**
 * Undefined means that the change doesn't fit the field's kind, and the field is then left out.
 */
function readChange(field: Field, change: Record<string, unknown>): Changes[FieldName] {
  const { value, added, changed, gone, kept } = change;
  if (field.kind === "value") {
    const read = readRecord(field.schema, value);
    return read === undefined ? undefined : { value: read };
  }
  if (!Array.isArray(added) || field.kind === "live") return undefined;
  if (field.kind === "points") {
    return typeof kept === "number" ? { kept, added: usablePoints(added) } : undefined;
  }
  if (!Array.isArray(changed) || !Array.isArray(gone)) return undefined;
  // An entry that fails the schema is dropped alone, and the other records of the field are still
  // used.
  const read = (entries: unknown[]) =>
    entries
      .filter((entry) => Array.isArray(entry))
      .map(([key, record]): Entry => [key, readRecord(field.schema, record)])
      .filter(([, record]) => record !== undefined);
  return { added: read(added), changed: read(changed), gone };
}

/** Changes that were kept, or that another window made, as far as they can be used. */
export function readChanges(found: unknown): Changes {
  const changes: Changes = {};
  if (!isRecord(found)) return changes;
  // Going by the known names ignores fields in the input that are not saved here.
  for (const name of SAVED_FIELDS) {
    const change = found[name];
    const read = isRecord(change) ? readChange(FIELDS[name], change) : undefined;
    if (read) changes[name] = read;
  }
  return changes;
}
