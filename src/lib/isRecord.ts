/**
 * Narrows an unknown value to an object with string keys; null and arrays don't pass.
 */
export type Json = Record<string, unknown>;

export function isRecord(value: unknown): value is Json {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}
