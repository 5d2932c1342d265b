import type { Geocache } from "@/geocaching/model/geocache";

export const DETAIL_CACHE_MAX_ENTRIES = 200;

/** By uid, the latest last. */
const session = new Map<string, Geocache>();

/** Keeps found caches in memory, so that a screen can be opened with a uid alone. */
export function remember(caches: readonly Geocache[]): void {
  for (const cache of caches) {
    session.delete(cache.uid);
    session.set(cache.uid, cache);
  }
  for (const uid of session.keys()) {
    if (session.size <= DETAIL_CACHE_MAX_ENTRIES) break;
    session.delete(uid);
  }
}

export const recall = (uid: string): Geocache | null => session.get(uid) ?? null;

export const forgetAll = (): void => session.clear();

export const sessionSize = (): number => session.size;
