import type { Changes } from "./changes";
import { type FieldName, FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import { isApart } from "./fieldKinds";

const APART_FIELDS = SAVED_FIELDS.filter((name) => isApart(FIELDS[name]));

function pick(names: readonly FieldName[], state: StateFields): Partial<StateFields> {
  return Object.fromEntries(names.map((name) => [name, state[name]]));
}

export const pickSaved = (state: StateFields) => pick(SAVED_FIELDS, state);
/** The fields that lie beside the snapshot's text. */
export const pickApart = (state: StateFields) => pick(APART_FIELDS, state);

/**
 * What of some changes is to be noted at once; null when they touch what may be large, and the whole
 * is to be written. A recording that has merely grown waits for that, so that each of its points is
 * written once.
 */
export function noteOf(changes: Changes, stored: StateFields): Changes | null {
  const note: Changes = {};
  for (const [key, change] of Object.entries(changes)) {
    const name = key as FieldName;
    if (!isApart(FIELDS[name])) note[name] = change;
    else if (!("kept" in change) || change.kept < (stored[name] as unknown[]).length) return null;
  }
  return note;
}

/** The changes that are certainly small. */
export function withoutApart(changes: Changes): Changes {
  const small = Object.entries(changes).filter(([name]) => !isApart(FIELDS[name as FieldName]));
  return Object.fromEntries(small);
}
