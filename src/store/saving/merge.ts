import isEqual from "fast-deep-equal";
import type { Field } from "@/store/fieldKinds";
import { FIELDS, SAVED_FIELDS, type StateFields } from "@/store/fields";
import { keyOf } from "@/store/readField";

function recordsOf(collection: unknown): Map<string, unknown> {
  return new Map(
    Array.isArray(collection)
      ? collection.map((item) => [keyOf(item), item])
      : Object.entries(collection as object),
  );
}

/**
 * Three-way merge: `theirs` with the records that were added, changed or deleted in `ours` since `base`.
 * Records deleted in `theirs` stay deleted.
 */
function mergeRecords(
  base: unknown,
  ours: unknown,
  theirs: unknown,
  newestFirst: boolean,
): unknown {
  const [old, own, merged] = [recordsOf(base), recordsOf(ours), recordsOf(theirs)];
  for (const [key, record] of merged) {
    const mine = own.get(key);
    if (mine === undefined) {
      if (old.has(key)) merged.delete(key);
    } else if (!isEqual(mine, old.get(key)) || isEqual(mine, record)) {
      merged.set(key, mine);
    }
  }
  const added = [...own].filter(([key]) => !old.has(key) && !merged.has(key));
  const all = newestFirst ? [...added, ...merged] : [...merged, ...added];
  return Array.isArray(ours) ? all.map(([, record]) => record) : Object.fromEntries(all);
}

function mergeField(field: Field, base: unknown, ours: unknown, theirs: unknown): unknown {
  const merged =
    field.kind === "list" || field.kind === "map"
      ? mergeRecords(base, ours, theirs, field.kind === "list" && field.newestFirst)
      : isEqual(ours, base)
        ? theirs
        : ours;
  // Keeps the same object if nothing has changed, for comparisons by identity.
  return isEqual(merged, ours) ? ours : merged;
}

/** Merges the saved fields of another window's state with the changes made here since `base`. */
export function mergeStates(
  base: StateFields,
  ours: StateFields,
  theirs: StateFields,
): Partial<StateFields> {
  return Object.fromEntries(
    SAVED_FIELDS.map((name) => [
      name,
      mergeField(FIELDS[name], base[name], ours[name], theirs[name]),
    ]),
  );
}
