export type Json = Record<string, unknown>;

/** The members of a record; none for anything else. */
export function membersOf(value: unknown): Json {
  return typeof value === "object" && value !== null && !Array.isArray(value)
    ? (value as Json)
    : {};
}

/** Null unless the value is a number; numeric text isn't. */
export function num(value: unknown): number | null {
  return typeof value === "number" && Number.isFinite(value) ? value : null;
}

export function text(value: unknown): string | null {
  return typeof value === "string" ? value : null;
}

/** Null unless the value is a web address. */
export function webLink(value: unknown): string | null {
  const url = text(value);
  return url && /^https?:\/\//i.test(url) ? url : null;
}

/** A share from 0 to 1. */
export function fraction(value: unknown): number | null {
  const share = num(value);
  return share === null ? null : Math.min(1, Math.max(0, share));
}

/** Degrees from 0 up to 360. */
export function bearing(value: unknown): number | null {
  const degrees = num(value);
  return degrees === null ? null : ((degrees % 360) + 360) % 360;
}
