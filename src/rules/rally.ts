import { randomBytes } from "@/platform/random";
import type { RallyUpdateMode } from "./types";

export const RALLY_CODE_LENGTH = 8;
/** Without I, O, 0 and 1, which are easily confused. 32 characters: a random byte maps evenly. */
const RALLY_CODE_ALPHABET = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
const RALLY_CODE = new RegExp(`^[${RALLY_CODE_ALPHABET}]{${RALLY_CODE_LENGTH}}$`);

export const DEV_RALLY_ID = "dev-rally";
export const DEV_RALLY_NAME = "Dev Rally";

export const DEFAULT_RALLY_DURATION_MS = 86_400_000;

/** A fix coarser than this is held back instead of published … */
export const RALLY_ACCURACY_GATE_M = 50;
/** … until the last published position is older than this many intervals … */
export const RALLY_ACCURACY_GATE_STALENESS_INTERVALS = 1.5;
/** … or than this, whichever comes first. */
export const RALLY_ACCURACY_GATE_MAX_STALENESS_MS = 360_000;

/** Choices of the developer tab for the normal publishing interval. */
export const RALLY_BASELINE_SWEEP_MS = [180_000, 300_000, 600_000] as const;

/** How long a member's request for faster updates holds, and how often it is renewed. */
export const RALLY_FOCUS_TTL_MS = 600_000;
export const RALLY_FOCUS_REFRESH_MS = 45_000;
/** Boost given to a member who asked when the request itself cannot be read. */
export const RALLY_WAKE_PROVISIONAL_BOOST_MS = 120_000;
/** A position this much older than the ask still answers it. */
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
  /** A move this far is published before the interval is up; 0 turns that off. */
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

/** A code among other words. Only capitals are one there: many a word has eight of these letters. */
const CODE_IN_TEXT = new RegExp(
  `(?<![\\p{L}\\p{N}])[${RALLY_CODE_ALPHABET}]{${RALLY_CODE_LENGTH}}(?![\\p{L}\\p{N}])`,
  "gu",
);

/**
 * The rally code in typed text, a scanned payload, a link or a whole invitation; "" when there is
 * none. The code becomes a key of the shared database, so nothing but a well-formed one passes.
 */
export function normalizeRallyCode(text: string): string {
  const lastSegment = text.trim().split("/").filter(Boolean).at(-1) ?? "";
  const code = lastSegment.replace(/[?#].*$/s, "").trim();
  if (code.toLowerCase() === DEV_RALLY_ID) return DEV_RALLY_ID;
  const upper = code.toUpperCase();
  if (RALLY_CODE.test(upper)) return upper;
  // Addresses of other things are full of such words.
  return text.includes("/") ? "" : (text.match(CODE_IN_TEXT)?.at(-1) ?? "");
}

const MEMBER_UID = /^[\w-]{1,128}$/;

/** Whether an address can mean a member of a rally: both become keys of the shared database. */
export function isRallyMember(rallyId: string, memberUid: string): boolean {
  return rallyId !== "" && normalizeRallyCode(rallyId) === rallyId && MEMBER_UID.test(memberUid);
}
