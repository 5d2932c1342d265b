import { FT_PER_M } from "@/geo/units";
import { accuracyNowM, isOutdated, positionAgeMs } from "@/location/positionAge";
import { hasCourse } from "@/map/follow/headingMode";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { accelerometer } from "@/platform/accelerometer";
import { deviceHeadingDeg } from "@/sensors/deviceHeading";
import { isSeenFromBelow } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { fixtureNowMs } from "@/store/screenshotMode";
import type { SharedUserLocation } from "@/store/types";
import { createBudgetDevice } from "./budgetDevice";
import { type CompassState, isCompassMissing } from "./guidanceState";
import type { Situation } from "./reading";
import { createSpeedometer } from "./speed";
import { createWalkingDetection } from "./walkingDetection";

const ACCELEROMETER_INTERVAL_MS = 50;
/** The speed of an older position isn't used. */
const MAX_SPEED_AGE_MS = 1000;
/** Without a compass, the arrow keeps the last direction of travel for this long after a stop. */
const MAX_COURSE_AGE_MS = 5000;
/** The same if no newer position has come: near the target, the watcher drops less accurate ones for 10 s. */
const MAX_COURSE_SILENCE_MS = 11_000;

export interface Fix {
  position: SharedUserLocation;
  /** Time of arrival, by `performance.now`. */
  atMs: number;
  /** Time since the previous fix; null for the first one. */
  intervalMs: number | null;
}

/** Holds the latest sensor samples and derives the user's situation from them. */
export function createInputs() {
  const speedometer = createSpeedometer();
  const budgetDevice = createBudgetDevice();
  let fix: Fix | null = null;
  let rotation: RotationVectorSample | null = null;
  /** The last position with a reliable course. */
  let moving: SharedUserLocation | null = null;
  let walking: ReturnType<typeof createWalkingDetection> | null = null;

  function attitude(compass: CompassState): Situation["attitude"] {
    if (rotation) {
      const { accuracy } = rotation;
      return {
        headingDeg: deviceHeadingDeg(rotation),
        accuracy,
        isSeenFromBelow: isSeenFromBelow(rotation),
      };
    }
    if (!isCompassMissing(compass)) return null;
    const maxAgeMs = moving === fix?.position ? MAX_COURSE_SILENCE_MS : MAX_COURSE_AGE_MS;
    if (!moving || positionAgeMs(moving) > maxAgeMs) return null;
    return { headingDeg: moving.course!, accuracy: 0, isSeenFromBelow: false };
  }

  return {
    latest: () => fix && { fix, rotation },
    setFix(position: SharedUserLocation | null): void {
      // The same position comes again after a restart of the loop, and when `sharePosition` leaves out a rough one.
      if (position === fix?.position) return;
      const nowMs = performance.now();
      if (position && positionAgeMs(position) < MAX_SPEED_AGE_MS && (position.speed ?? -1) >= 0) {
        speedometer.smoothGpsSpeed(position.speed!, nowMs);
      }
      if (position && hasCourse(position)) moving = position;
      if (useAppStore.getState().devSimulateBudgetDevice) budgetDevice.nextPosition();
      fix = position && { position, atMs: nowMs, intervalMs: fix && nowMs - fix.atMs };
    },
    /** Returns the heading noise of the simulated budget device; 0 while it is off. */
    setRotation(sample: RotationVectorSample | null): number {
      rotation = sample;
      return useAppStore.getState().devSimulateBudgetDevice ? budgetDevice.nextHeading() : 0;
    },
    /**
     * Detects walking until the returned function is called: GPS speeds are unreliable at walking
     * pace.
     */
    detectWalking(): () => void {
      const detection = createWalkingDetection();
      walking = detection;
      accelerometer.setIntervalMs(ACCELEROMETER_INTERVAL_MS);
      const stop = accelerometer.listen((sample) =>
        detection.handleSample(sample, performance.now()),
      );
      return () => {
        stop();
        walking = null;
      };
    },
    /** The user's current situation; null before the first position. */
    read(
      target: NavigationTarget,
      way: Pick<Situation, "trail" | "routeMps">,
      compass: CompassState,
    ): Situation | null {
      if (!fix) return null;
      const { position } = fix;
      const state = useAppStore.getState();
      const nowMs = performance.now();
      const dateMs = Date.now();
      const ageMs = positionAgeMs(position, dateMs);
      const paceMps = walking?.read(nowMs).paceMps ?? null;
      const situation: Situation = {
        ...way,
        target,
        user: position,
        accuracyM: accuracyNowM(position),
        silentSinceMs: isOutdated(ageMs) ? dateMs - ageMs : null,
        speedMps: state.activeFixture?.fix.speedMps ?? speedometer.read(paceMps, nowMs),
        attitude: attitude(compass),
        hasCompass: compass === "works" || compass === "unknown",
        nowMs,
        clockMs: fixtureNowMs(),
        handoffDeg: state.devArrowHandoffDeg,
        arrivalFloorM: state.devArrivalFloorM,
        isArriving: state.devForceArrival,
        approach: state.devApproachSim
          ? { distanceM: state.devApproachSimDistM, sigmaM: state.devApproachSimAccFt / FT_PER_M }
          : null,
      };
      if (!state.devSimulateBudgetDevice) return situation;
      return { ...situation, ...budgetDevice.addNoise(situation) };
    },
  };
}
