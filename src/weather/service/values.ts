export type Json = Record<string, unknown>;

/** An object from JSON; an empty one for any other value. */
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

/** Clamped to 0…1; null unless the value is a number. */
export function fraction(value: unknown): number | null {
  const share = num(value);
  return share === null ? null : Math.min(1, Math.max(0, share));
}

/** Normalized to 0…360°; null unless the value is a number. */
export function bearing(value: unknown): number | null {
  const degrees = num(value);
  return degrees === null ? null : ((degrees % 360) + 360) % 360;
}
