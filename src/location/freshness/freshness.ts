import { isCoarse } from "@/geo/accuracy";
import { RALLY_ASK_FRESH_MS, RALLY_ASK_TIMEOUT_MS, resolveRallyProfile } from "@/rules/rally";

/** How old a shared position is. */
export interface Freshness {
  /** "unknown" without a position. */
  tier: "unknown" | "fresh" | "slow" | "lastKnown";
  ageMs: number;
}

/** Opacity of positions that are no longer live. */
export const LAST_KNOWN_OPACITY = 0.55;

/** With an older position, a rally member may have walked on: the app doesn't say "You're here". */
const MEMBER_HERE_MS = 60_000;

/** Time until which the app may say "You're here" at a member's position; 0 if it is coarse. */
export function memberHereUntil(at: number | null, accuracyM: number | null): number {
  if (isCoarse(accuracyM)) return 0;
  return at === null ? Infinity : at + MEMBER_HERE_MS;
}

const FRESH_INTERVALS = 2;
const LAST_KNOWN_INTERVALS = 8;
const LAST_KNOWN_CAP_MS = 45 * 60_000;

const intervalMs = (normalIntervalMs?: number) =>
  resolveRallyProfile("normal", normalIntervalMs).intervalMs;

/** Age at which a position counts as last known. */
export function lastKnownAfterMs(normalIntervalMs?: number): number {
  return Math.min(LAST_KNOWN_INTERVALS * intervalMs(normalIntervalMs), LAST_KNOWN_CAP_MS);
}

/** Positions with a time in the future count as fresh. */
export function resolveFreshness(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): Freshness {
  if (at === null) return { tier: "unknown", ageMs: 0 };
  const ageMs = Math.max(0, now - at);
  if (ageMs < FRESH_INTERVALS * intervalMs(normalIntervalMs)) return { tier: "fresh", ageMs };
  return { tier: ageMs < lastKnownAfterMs(normalIntervalMs) ? "slow" : "lastKnown", ageMs };
}

/** State of a request for a new position; null if there is none, or it was answered. */
export function resolveAskState(
  at: number | null,
  askedAt: number | null,
  now: number,
): "asking" | "notResponding" | null {
  if (askedAt === null || (at ?? 0) >= askedAt - RALLY_ASK_FRESH_MS) return null;
  return now - askedAt >= RALLY_ASK_TIMEOUT_MS ? "notResponding" : "asking";
}
