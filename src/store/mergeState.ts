import { SAVED_FIELDS, type StateFields } from "./fields";

interface Identified {
  id: string;
}

function isIdentified(value: unknown): value is Identified {
  return typeof value === "object" && value !== null && "id" in value;
}

function joinLists(current: unknown[], stored: unknown[]): unknown[] {
  const keyOf = (item: unknown) => (isIdentified(item) ? item.id : item);
  const known = new Set(stored.map(keyOf));
  const added = current.filter((item) => !known.has(keyOf(item)));
  return added.length === 0 ? stored : [...added, ...stored];
}

/**
 * Joins a stored state that came late with what has been done in the meantime: no record of either
 * side is lost, and a setting changed meanwhile keeps its new value.
 */
export function joinStates(
  stored: Partial<StateFields>,
  current: StateFields,
  defaults: StateFields,
): Partial<StateFields> {
  const joined: Record<string, unknown> = {};
  for (const name of SAVED_FIELDS) {
    const ours = current[name];
    if (!(name in stored)) continue;
    const theirs = stored[name];
    if (Object.is(ours, defaults[name])) joined[name] = theirs;
    else if (Array.isArray(ours) && Array.isArray(theirs)) joined[name] = joinLists(ours, theirs);
    else if (ours && theirs && typeof ours === "object" && typeof theirs === "object") {
      joined[name] = { ...theirs, ...ours };
    }
  }
  return joined as Partial<StateFields>;
}
