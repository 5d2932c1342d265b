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

/** A pixel on the heading strip. */
const AIM_STEP_DEG = 0.25;

interface GpsQualityState {
  /** Metres; null while unknown. */
  accuracy: number | null;
  poorSignal: boolean;
}

/** What the steps along a trail say. */
export interface TrailStatus
  extends Pick<TrailMemory, "offTrailM" | "joinAt" | "isFar">, TrailDistances {}

/** What the navigate screen shows; animated values are driven apart from it. */
export interface GuidanceState {
  /** True from the first position on. */
  hasLocation: boolean;
  /** When the last position came, once that is 20 s ago; else null. */
  silentSinceMs: number | null;
  setupError: NavSetupError | null;
  /** "unknown" until the first heading, or until it is clear why none comes. */
  compass: "unknown" | "works" | RotationObstacle;
  gps: GpsQualityState;
  /** Metres. */
  distanceM: number;
  /** The part of a trail that the distance leads to. */
  legAt: JoinPoint | null;
  /** From true north to where the arrow points, in steps that can be seen. */
  aimBearingDeg: number;
  /** Where the arrow points; null without a heading, and within the positions' error. */
  direction: Direction | null;
  /** The target is nearer than the positions can tell, and the signal is good enough to say so. */
  isHere: boolean;
  eta: EtaState;
  /** See `arrivalSignature`. */
  etaSignature: string;
  arcHalfAngleDeg: number;
  /** The bearing to where the arrow points is worth reading in degrees. */
  isBearingPrecise: boolean;
  isDotMode: boolean;
  /** How uncertain a simulated approach is, in whole feet and degrees; null without one. */
  approach: { sigmaFt: number; halfAngleDeg: number } | null;
  /** Null without a trail. */
  trail: TrailStatus | null;
  /** Straight to the trail's end instead of along it. */
  direct: boolean;
  /** Whole metres or feet, for this visit; null follows the setting. */
  precise: boolean | null;
}

const INITIAL: GuidanceState = {
  hasLocation: false,
  silentSinceMs: null,
  setupError: null,
  compass: "unknown",
  gps: { accuracy: null, poorSignal: false },
  distanceM: 0,
  legAt: null,
  aimBearingDeg: 0,
  direction: null,
  isHere: false,
  eta: { kind: "none" },
  etaSignature: "",
  arcHalfAngleDeg: 0,
  isBearingPrecise: false,
  isDotMode: false,
  approach: null,
  trail: null,
  direct: false,
  precise: null,
};

/** Equal records keep their identity, and nobody is told of them. */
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

/** The displayed state after a reading. Accuracy and arrival time change only if their text does. */
export function shownReading(
  before: GuidanceState,
  { accuracyM, silentSinceMs, approach, clockMs }: Situation,
  { bearingDeg, direction, leg, eta, memory }: Reading,
): Partial<GuidanceState> {
  const { trail, uncertainty } = memory;
  const { offTrailM, joinAt, isFar, held } = trail;
  const { arcHalfAngleDeg, isBearingPrecise, isDotMode, isWithinError } = uncertainty;
  const quality = gpsQuality(accuracyM);
  const poorSignal = quality === "poor";
  const signature = arrivalSignature(eta, clockMs);
  return {
    hasLocation: true,
    silentSinceMs,
    setupError: null,
    gps:
      quality === gpsQuality(before.gps.accuracy)
        ? before.gps
        : { accuracy: accuracyM, poorSignal },
    distanceM: leg.distanceM,
    legAt: leg.at,
    aimBearingDeg: Math.round(bearingDeg / AIM_STEP_DEG) * AIM_STEP_DEG,
    direction,
    isHere: isWithinError && !poorSignal,
    eta: signature === before.etaSignature ? before.eta : eta,
    etaSignature: signature,
    // Where no direction is known, an arc would still show one.
    arcHalfAngleDeg: isWithinError ? 0 : arcHalfAngleDeg,
    isBearingPrecise,
    isDotMode,
    approach: approach && {
      sigmaFt: Math.round(uncertainty.sigmaM * FT_PER_M),
      halfAngleDeg: Math.round(uncertainty.halfAngleDeg),
    },
    trail: held && { offTrailM, joinAt, isFar, ...held },
  };
}
