/*
 * Works out what one listener must be told about a write, or null if the write lies elsewhere.
 */
import type { Change } from "./database.ts";
import { isWithin, toJson, type Path, type Value } from "./value.ts";

/** Message to a listener about a write: "d" replaces its value, "m" merges values below it. */
export interface Update {
  a: "d" | "m";
  b: { p: string; d: unknown };
}

export function updateFor(
  listened: Path,
  changes: readonly Change[],
  valueAt: (path: Path) => Value | null,
): Update | null {
  const p = listened.join("/");
  // A write to "a" also changes what a listener at "a/b" sees, so that listener gets its whole
  // value anew.
  const above = changes.some(({ path }) => isWithin(listened, path));
  if (above) return { a: "d", b: { p, d: toJson(valueAt(listened)) } };
  const below = changes.filter(({ path }) => isWithin(path, listened));
  if (below.length === 0) return null;
  // Keys are relative to the listener: for one at "a", a write to "a/b/c" has the key "b/c".
  const values = below.map(({ path, value }) => [
    path.slice(listened.length).join("/"),
    toJson(value),
  ]);
  return { a: "m", b: { p, d: Object.fromEntries(values) } };
}
