import { distanceBetween } from "@/geo/geodesy";
import type { LatLng, UnitSystem } from "@/geo/types";
import { LocationAccuracy, type WatchOptions } from "@/platform/location/types";
import type { StateFields } from "@/store/fields";

/** Update rate of the watch, by the distance to the navigation target. */
export type CadenceTier = "far" | "mid" | "near";

/** Hysteresis, so that the watch doesn't restart again and again at the edge. */
const NEAR_M: Record<UnitSystem, { enter: number; leave: number }> = {
  metric: { enter: 100, leave: 130 },
  imperial: { enter: 161, leave: 200 },
  nautical: { enter: 186, leave: 230 },
};

const NEAR_ACCURACY_LIMIT_M = 20;
/** After this time, a walker has moved about as far as a less accurate fix may be off, so that one counts again. */
const WORSE_FIX_AFTER_MS = 10_000;
/** An accuracy of up to 1.5 times as many metres counts as equally good: under trees it varies that much. */
const EQUAL_ACCURACY_SHARE = 1.5;

type Targets = Pick<StateFields, "pins" | "activeNavigationPinId" | "activeNavigationTarget">;

/** Distance to the target or, while its place is unknown, to the nearest pin. */
export function distanceToTargetM(
  from: LatLng,
  { pins, activeNavigationPinId, activeNavigationTarget }: Targets,
): number | null {
  const target =
    activeNavigationPinId === null
      ? null
      : (pins.find((pin) => pin.id === activeNavigationPinId) ?? activeNavigationTarget);
  if (target) return distanceBetween(from, target);
  let nearestM = Infinity;
  for (const pin of pins) nearestM = Math.min(nearestM, distanceBetween(from, pin));
  return pins.length === 0 ? null : nearestM;
}

export function nextTier(
  tier: CadenceTier,
  distanceM: number | null,
  isNavigating: boolean,
  units: UnitSystem,
): CadenceTier {
  if (!isNavigating || distanceM === null) return "far";
  const { enter, leave } = NEAR_M[units];
  const isNear = tier === "near" ? distanceM <= leave : distanceM < enter;
  return isNear ? "near" : "mid";
}

interface Cadence {
  tier: CadenceTier;
  powerMode: StateFields["powerMode"];
  /** Highest accuracy, after a time without a fix. */
  isEscalated: boolean;
  /** A visible screen follows the position continuously. */
  isFollowed: boolean;
}

export function watchOptions({ tier, powerMode, isEscalated, isFollowed }: Cadence): WatchOptions {
  const saves = powerMode === "saver";
  const [distanceIntervalM, timeIntervalMs] = {
    near: [1, 1000],
    mid: saves ? [15, 4000] : [10, 2000],
    far: [0, saves ? 20_000 : 15_000],
  }[tier] as [number, number];
  return {
    accuracy: isEscalated ? LocationAccuracy.bestForNavigation : LocationAccuracy.high,
    distanceIntervalM: isEscalated || isFollowed ? 0 : distanceIntervalM,
    timeIntervalMs: isFollowed ? 1000 : timeIntervalMs,
  };
}

/** The last fix that was kept. */
interface KeptFix {
  accuracyM: number;
  agoMs: number;
}

/** Near the target, a less accurate fix is dropped for 10 s after a better one. */
export function isFixKept(
  tier: CadenceTier,
  accuracyM: number | null | undefined,
  last: KeptFix,
): boolean {
  if (tier !== "near" || accuracyM == null || accuracyM <= NEAR_ACCURACY_LIMIT_M) return true;
  return accuracyM <= last.accuracyM * EQUAL_ACCURACY_SHARE || last.agoMs > WORSE_FIX_AFTER_MS;
}

/**
 * Whether a timeout counts as a failed lock: always without a position, else only once until the
 * next fix.
 */
export function isLockFailed(hasPosition: boolean, escalations: number): boolean {
  return !hasPosition || escalations === 0;
}
