import { TRAIL_ACCURACY_GATE_M } from "@/geo/trail/trailConstants";
import { randomBytes } from "@/platform/random";
import type { RallyUpdateMode } from "./types";

export const RALLY_CODE_LENGTH = 8;
/** Without I, O, 0 and 1, which look alike. With 32 characters, random bytes map evenly. */
const RALLY_CODE_ALPHABET = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
const RALLY_CODE = new RegExp(`^[${RALLY_CODE_ALPHABET}]{${RALLY_CODE_LENGTH}}$`);

export const DEV_RALLY_ID = "dev-rally";
export const DEV_RALLY_NAME = "Dev Rally";

export const DEFAULT_RALLY_DURATION_MS = 86_400_000;

/** The limit of `isCoarse`: fixes with a worse accuracy are published only if the last position is old. */
export const RALLY_ACCURACY_GATE_M = TRAIL_ACCURACY_GATE_M;
/** Age of the last published position, in intervals, that allows a fix of any accuracy. */
export const RALLY_ACCURACY_GATE_STALENESS_INTERVALS = 1.5;
/** Age of the last published position that allows a fix of any accuracy, however long the interval. */
export const RALLY_ACCURACY_GATE_MAX_STALENESS_MS = 360_000;

/** Normal publishing intervals to choose from in the developer tab. */
export const RALLY_BASELINE_SWEEP_MS = [180_000, 300_000, 600_000] as const;

/** Lifetime of a member's request for faster updates, and the interval at which it is renewed. */
export const RALLY_FOCUS_TTL_MS = 600_000;
export const RALLY_FOCUS_REFRESH_MS = 45_000;
/** Duration of faster updates when the request for them can't be read. */
export const RALLY_WAKE_PROVISIONAL_BOOST_MS = 120_000;
/** A position up to this much older than a request still answers it. */
export const RALLY_ASK_FRESH_MS = 10_000;
export const RALLY_ASK_TIMEOUT_MS = 45_000;

export const RALLY_STATIONARY_AFTER_MS = 900_000;
export const RALLY_STATIONARY_MOVE_M = 120;
export const RALLY_STATIONARY_REANCHOR_MS = 1_800_000;

export const RALLY_LOW_BATTERY_PCT = 15;
export const RALLY_AT_PIN_RADIUS_M = 150;
export const RALLY_NEARBY_PIN_RADIUS_M = 300;
export const RALLY_NEARBY_PIN_MAX = 8;

/** How often a rally member's position is published. */
export interface RallyUpdateProfile {
  intervalMs: number;
  /** A movement this long is published before the interval is over; 0 disables this. */
  distanceM: number;
  accuracy: "high";
  label: string;
}

export const RALLY_UPDATE_PROFILES: Record<RallyUpdateMode, RallyUpdateProfile> = {
  normal: { intervalMs: 300_000, distanceM: 100, accuracy: "high", label: "Normal (5 min)" },
  boost: { intervalMs: 10_000, distanceM: 0, accuracy: "high", label: "Boost (10s)" },
};

export function resolveRallyProfile(
  mode: RallyUpdateMode,
  normalIntervalMs?: number | null,
): RallyUpdateProfile {
  const profile = RALLY_UPDATE_PROFILES[mode];
  if (mode !== "normal" || !normalIntervalMs || normalIntervalMs === profile.intervalMs) {
    return profile;
  }
  return { ...profile, intervalMs: normalIntervalMs };
}

export function newRallyId(): string {
  return Array.from(
    randomBytes(RALLY_CODE_LENGTH),
    (byte) => RALLY_CODE_ALPHABET[byte % RALLY_CODE_ALPHABET.length],
  ).join("");
}

/** A code within other text. In capitals only, since many words consist of eight such letters. */
const CODE_IN_TEXT = new RegExp(
  `(?<![\\p{L}\\p{N}])[${RALLY_CODE_ALPHABET}]{${RALLY_CODE_LENGTH}}(?![\\p{L}\\p{N}])`,
  "gu",
);

/**
 * Finds the rally code in typed text, a QR code, a link or an invitation; "" without one. Only
 * well-formed codes are accepted, since the code becomes a key of the shared database.
 */
export function normalizeRallyCode(text: string): string {
  const lastSegment = text.trim().split("/").filter(Boolean).at(-1) ?? "";
  const code = lastSegment.replace(/[?#].*$/s, "").trim();
  if (code.toLowerCase() === DEV_RALLY_ID) return DEV_RALLY_ID;
  const upper = code.toUpperCase();
  if (RALLY_CODE.test(upper)) return upper;
  // Other links may contain eight capitals by chance.
  const words = text.split(/\s+/).filter((word) => !word.includes("/"));
  return words.join(" ").match(CODE_IN_TEXT)?.at(-1) ?? "";
}

const MEMBER_UID = /^[\w-]{1,128}$/;

/** Whether both ids are well-formed. They become keys of the shared database. */
export function isRallyMember(rallyId: string, memberUid: string): boolean {
  return rallyId !== "" && normalizeRallyCode(rallyId) === rallyId && MEMBER_UID.test(memberUid);
}
