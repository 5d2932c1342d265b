import { shallow } from "zustand/shallow";
import { createStore } from "zustand/vanilla";
import { FT_PER_M } from "@/geo/units";
import type { RotationObstacle } from "@/sensors/followRotation";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import type { Direction } from "./direction";
import { arrivalSignature, type EtaState } from "./eta";
import type { Reading, Situation } from "./reading";
import type { NavSetupError } from "./setupErrors";
import type { JoinPoint, TrailDistances, TrailMemory } from "./trailFollowing";

/** The bearing changes in steps of about one pixel of the heading strip. */
const AIM_STEP_DEG = 0.25;

interface GpsQualityState {
  /** In metres; null while unknown. */
  accuracy: number | null;
  poorSignal: boolean;
}

/** The user's situation relative to the trail, for the direction steps. */
interface TrailStatus
  extends Pick<TrailMemory, "isElsewhere" | "offTrailM" | "joinAt" | "isFar">, TrailDistances {}

export type CompassState = "unknown" | "works" | RotationObstacle;

/** Whether the phone has no compass or may not use it, so that the user's course replaces the heading. */
export const isCompassMissing = (compass: CompassState) =>
  compass === "missing" || compass === "noMagnetometer" || compass === "denied";

/** Everything that the navigate screen shows, except for animated values. */
export interface GuidanceState {
  /** True from the first position on. */
  hasLocation: boolean;
  /** Time of the last position if it is older than 20 s; else null. */
  silentSinceMs: number | null;
  setupError: NavSetupError | null;
  /** "unknown" until the first heading or the reason why there is none. */
  compass: CompassState;
  /** The arrow has a direction: from the compass or, without one, from the user's course. */
  hasHeading: boolean;
  gps: GpsQualityState;
  /** The distance shown. */
  distanceM: number;
  /** The point of the trail to which the shown distance leads; null without a trail. */
  legAt: JoinPoint | null;
  /** True bearing to the point that the arrow shows. */
  aimBearingDeg: number;
  /** Direction in words; null without a heading or very close to the target. */
  direction: Direction | null;
  /** The target is closer than the error of the positions, and neither of them is poor. */
  isHere: boolean;
  /** With its `arrivalSignature`, since the time of arrival also changes while all else stays. */
  eta: EtaState & { signature: string };
  arcHalfAngleDeg: number;
  /** The positions are accurate enough to show the bearing in degrees. */
  isBearingPrecise: boolean;
  isDotMode: boolean;
  /** Uncertainty of the approach simulator in whole feet and degrees; null while it is off. */
  approach: { sigmaFt: number; halfAngleDeg: number } | null;
  /** Null if no trail is followed. */
  trail: TrailStatus | null;
  /** The user chose guidance straight to the end of the trail instead of along it. */
  direct: boolean;
  /** The user's choice of whole metres or feet for this visit; null follows the setting. */
  precise: boolean | null;
}

const INITIAL: GuidanceState = {
  hasLocation: false,
  silentSinceMs: null,
  setupError: null,
  compass: "unknown",
  hasHeading: false,
  gps: { accuracy: null, poorSignal: false },
  distanceM: 0,
  legAt: null,
  aimBearingDeg: 0,
  direction: null,
  isHere: false,
  eta: { kind: "none", signature: "" },
  arcHalfAngleDeg: 0,
  isBearingPrecise: false,
  isDotMode: false,
  approach: null,
  trail: null,
  direct: false,
  precise: null,
};

/** The state, and a function to change it. Values that stay equal keep their identity. */
export function createGuidanceState() {
  const store = createStore<GuidanceState>()(() => INITIAL);
  function publish(next: Partial<GuidanceState>): void {
    const before = store.getState();
    const changed = (Object.keys(next) as (keyof GuidanceState)[]).filter(
      (key) => !shallow(before[key], next[key]),
    );
    if (changed.length === 0) return;
    store.setState(Object.fromEntries(changed.map((key) => [key, next[key]])));
  }
  return { store, publish };
}

/** The state after a guidance update. Accuracy and arrival time change only if their text does. */
export function shownReading(
  before: GuidanceState,
  { target, accuracyM, silentSinceMs, approach, clockMs }: Situation,
  { aimDeg, bearingDeg, direction, leg, eta, memory }: Reading,
): Partial<GuidanceState> {
  const { trail, uncertainty } = memory;
  const { isElsewhere, offTrailM, joinAt, isFar, held } = trail;
  const { arcHalfAngleDeg, isBearingPrecise, isDotMode, isWithinError } = uncertainty;
  const quality = gpsQuality(accuracyM);
  const poorSignal = quality === "poor";
  const signature = arrivalSignature(eta, clockMs);
  return {
    hasLocation: true,
    silentSinceMs,
    setupError: null,
    hasHeading: aimDeg !== null,
    gps:
      quality === gpsQuality(before.gps.accuracy)
        ? before.gps
        : { accuracy: accuracyM, poorSignal },
    distanceM: leg.distanceM,
    legAt: leg.at,
    aimBearingDeg: Math.round(bearingDeg / AIM_STEP_DEG) * AIM_STEP_DEG,
    direction,
    isHere: isWithinError && !poorSignal && gpsQuality(target.accuracy ?? null) !== "poor",
    eta: signature === before.eta.signature ? before.eta : { ...eta, signature },
    // Without a heading the arc would stand at the top of the screen, whatever the direction.
    arcHalfAngleDeg: aimDeg === null ? 0 : arcHalfAngleDeg,
    isBearingPrecise,
    isDotMode,
    approach: approach && {
      sigmaFt: Math.round(uncertainty.sigmaM * FT_PER_M),
      halfAngleDeg: Math.round(uncertainty.halfAngleDeg),
    },
    trail: held && { isElsewhere, offTrailM, joinAt, isFar, ...held },
  };
}
