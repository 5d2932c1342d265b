import { RALLY_ASK_FRESH_MS, RALLY_ASK_TIMEOUT_MS, resolveRallyProfile } from "@/rules/rally";

/** How far a position that somebody shares can be relied on. */
type FreshnessTier = "unknown" | "fresh" | "slow" | "lastKnown";

/** Of whoever may no longer be where they were. */
export const LAST_KNOWN_OPACITY = 0.55;

const FRESH_INTERVALS = 2;
const LAST_KNOWN_INTERVALS = 8;
const LAST_KNOWN_CAP_MS = 45 * 60_000;

const intervalMs = (normalIntervalMs?: number) =>
  resolveRallyProfile("normal", normalIntervalMs).intervalMs;

/** From this age on a position is only the last known one. */
export function lastKnownAfterMs(normalIntervalMs?: number): number {
  return Math.min(LAST_KNOWN_INTERVALS * intervalMs(normalIntervalMs), LAST_KNOWN_CAP_MS);
}

/** A position from a clock that runs ahead is as fresh as can be. */
export function resolveFreshness(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): { tier: FreshnessTier; ageMs: number } {
  if (at === null) return { tier: "unknown", ageMs: 0 };
  const ageMs = Math.max(0, now - at);
  if (ageMs < FRESH_INTERVALS * intervalMs(normalIntervalMs)) return { tier: "fresh", ageMs };
  return { tier: ageMs < lastKnownAfterMs(normalIntervalMs) ? "slow" : "lastKnown", ageMs };
}

/** What became of a request for newer positions; null once it is answered, or without one. */
export function resolveAskState(
  at: number | null,
  askedAt: number | null,
  now: number,
): "asking" | "notResponding" | null {
  if (askedAt === null || (at ?? 0) >= askedAt - RALLY_ASK_FRESH_MS) return null;
  return now - askedAt >= RALLY_ASK_TIMEOUT_MS ? "notResponding" : "asking";
}

/** An age in the one unit that is worth telling. */
export function ageParts(ageMs: number): {
  unit: "Seconds" | "Minutes" | "Hours";
  count: number;
} {
  const seconds = Math.max(0, Math.round(ageMs / 1000));
  if (seconds < 60) return { unit: "Seconds", count: seconds };
  const minutes = Math.round(seconds / 60);
  if (minutes < 60) return { unit: "Minutes", count: minutes };
  return { unit: "Hours", count: Math.round(minutes / 60) };
}
