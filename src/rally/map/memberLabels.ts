import { resolveRallyProfile } from "@/rules/rally";

const UID_CHARACTERS = 4;

/** The first word of the name, for the chips on a map. */
export function rallyShortName(name: string, uid: string): string {
  return name.trim().split(/\s+/)[0] || uid.slice(0, UID_CHARACTERS);
}

const MINUTE_MS = 60_000;

/** When the text for `staleAgeMs` changes next; it is rounded to the minute. */
export function nextAgeAt(at: number | null, now: number, normalIntervalMs?: number): number {
  if (at === null) return Infinity;
  const halfMinutes = Math.floor((now - at) / MINUTE_MS - 0.5) + 1.5;
  const { intervalMs } = resolveRallyProfile("normal", normalIntervalMs);
  return at + Math.max(intervalMs, halfMinutes * MINUTE_MS);
}

/** The age of a position once the next one is due; null before that, or without a time. */
export function staleAgeMs(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): number | null {
  if (at === null) return null;
  const ageMs = now - at;
  return ageMs >= resolveRallyProfile("normal", normalIntervalMs).intervalMs ? ageMs : null;
}
