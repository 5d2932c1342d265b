import { resolveRallyProfile } from "@/rules/rally";

const UID_CHARACTERS = 4;

/** What stands on a map: there is no room for a whole name. */
export function rallyShortName(name: string, uid: string): string {
  return name.trim().split(/\s+/)[0] || uid.slice(0, UID_CHARACTERS);
}

/** The age of a position, once the next one is due; null before, and where it isn't known. */
export function staleAgeMs(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): number | null {
  if (at === null) return null;
  const ageMs = now - at;
  return ageMs >= resolveRallyProfile("normal", normalIntervalMs).intervalMs ? ageMs : null;
}
