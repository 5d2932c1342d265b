import type { Trail } from "./types";

/**
 * Unique across devices and time: the creation time, then six random characters. Ids made in one
 * millisecond differ in the random part alone.
 */
export function generateId(): string {
  return Date.now().toString(36) + Math.random().toString(36).slice(2, 8);
}

/** An untimed trail: drawn by hand, or imported without usable times. */
export function isDrawnTrail(trail: Trail): boolean {
  return trail.drawn === true || trail.startedAt === trail.endedAt;
}

/** A copy of the map without the keys; the same map when it holds none of them. */
export function withoutKeys<T>(
  map: Record<string, T>,
  keys: ReadonlySet<string>,
): Record<string, T> {
  const kept = Object.entries(map).filter(([key]) => !keys.has(key));
  return kept.length === Object.keys(map).length ? map : Object.fromEntries(kept);
}

/** Returns the same list if nothing is removed, for comparisons by identity. */
export function keepWhere<T>(list: T[], keep: (item: T) => boolean): T[] {
  const kept = list.filter(keep);
  return kept.length === list.length ? list : kept;
}

/** Replaces the record with this id; every other one, or the whole list, stays the same object. */
export function replaceById<T extends { id: string }>(
  list: T[],
  id: string,
  change: (item: T) => T,
): T[] {
  const index = list.findIndex((item) => item.id === id);
  const item = list[index];
  if (!item) return list;
  const next = list.slice();
  next[index] = change(item);
  return next;
}
