import { FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import { isApart } from "./fieldKinds";

export const TEXT_FIELDS = SAVED_FIELDS.filter((name) => !isApart(FIELDS[name]));

/**
 * The text of records that have been written before. Records are never changed in place, so a record
 * that is still the same object still has the same text: a change costs its own record, not the
 * whole state.
 */
const known = new WeakMap<object, string | undefined>();

function recordText(record: unknown): string | undefined {
  if (typeof record !== "object" || record === null) return JSON.stringify(record);
  if (!known.has(record)) known.set(record, JSON.stringify(record));
  return known.get(record);
}

// Texts are added up, not joined: the engine then copies the megabytes once, when they are written.

function members(record: object, memberText: (value: unknown) => string | undefined): string {
  let texts = "";
  for (const [name, value] of Object.entries(record)) {
    const text = memberText(value);
    if (text !== undefined) texts += `${texts && ","}${JSON.stringify(name)}:${text}`;
  }
  return `{${texts}}`;
}

function list(items: readonly unknown[]): string {
  let texts = "";
  for (const item of items) texts += `${texts && ","}${recordText(item) ?? "null"}`;
  return `[${texts}]`;
}

/** A field is a plain value, a list of records or a map of records. */
function fieldText(value: unknown): string | undefined {
  if (Array.isArray(value)) return list(value);
  if (typeof value === "object" && value !== null) return members(value, recordText);
  return JSON.stringify(value);
}

/**
 * The saved fields but for large ones, as one compact JSON text, the same that JSON.stringify gives,
 * and the number of the last change in it.
 */
export function snapshotText(state: StateFields, contains: number): string {
  const fields = Object.fromEntries(TEXT_FIELDS.map((name) => [name, state[name]]));
  return `{"state":${members(fields, fieldText)},"contains":${contains}}`;
}
