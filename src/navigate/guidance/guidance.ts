import { trueBearingToDialBearing } from "@/geo/bearings";
import { formatDistance, formatDistanceParts, getDistancePrecision } from "@/geo/format";
import { distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng, UnitSystem } from "@/geo/types";
import { accelerometer } from "@/platform/accelerometer";
import { createUnwrapper, magneticHeading, toTrueHeading, trimHeading } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { gpsQuality } from "@/ui/gpsQuality";
import type { NavigationTarget } from "../target/navigationTarget";
import { type Direction, nextDirection } from "./direction";
import { estimateArrival, etaSignature } from "./eta";
import { createGuidanceState, type TrailStatus } from "./guidanceState";
import { startSensing } from "./sensing";
import { createSpeedometer } from "./speed";
import { createPedometer } from "./steps";
import type { TrailMemory } from "./trailFollowing";
import { createTurnHaptics } from "./turnHaptics";
import {
  CERTAIN,
  combinedSigma,
  headingErrorDeg,
  nextUncertainty,
  type SonarPulse,
  sonarPulse,
} from "./uncertainty";
import { createWayfinder } from "./wayfinder";

const HEADING_UPDATE_INTERVAL_MS = 60;
const STEP_INTERVAL_MS = 50;

/** What moves without a render. */
export interface MovingParts {
  /** Clockwise from the top of the screen; past a whole turn it counts on. The first is no turn. */
  turnArrow: (angleDeg: number, isFirst: boolean) => void;
  pulseSonar: (pulse: SonarPulse) => void;
}

interface RunOptions {
  units: UnitSystem;
  headingIntervalMs: number;
  /** Hears the accuracy of each heading. */
  reportRotationAccuracy: (accuracy: number) => void;
}

/**
 * Turns positions and headings into what the screen shows. One for each visit: what it has learned
 * outlasts a new start, so that a target that moves doesn't make the arrow swing.
 */
export function createGuidance({ turnArrow, pulseSonar }: MovingParts) {
  const { store, publish } = createGuidanceState();
  const findWay = createWayfinder();
  const speedometer = createSpeedometer();
  const unwrapArrow = createUnwrapper();
  let run: { target: NavigationTarget; units: UnitSystem } | null = null;
  let user: LatLng | null = null;
  let gpsAccuracyM: number | null = null;
  let headingDeg: number | null = null;
  let headingAccuracy: number | null = null;
  let readPaceMps: (nowMs: number) => number | null = () => null;
  let direction: Direction | null = null;
  let uncertainty = CERTAIN;
  let haptics = createTurnHaptics();
  let isArrowSet = false;
  let eta = "";
  let turnedAtMs = -Infinity;
  let turnTimer: ReturnType<typeof setTimeout> | undefined;

  const isPrecise = () => store.getState().precise ?? getDistancePrecision();

  function trailStatus({ offTrailM, joinAt, isFar, held }: TrailMemory): TrailStatus | null {
    if (!held || !run) return null;
    const { units } = run;
    const text = (distanceM: number) => formatDistance(distanceM, units, isPrecise());
    return {
      offTrailM,
      joinAt,
      isFar,
      join: text(held.join),
      joinEnd: held.joinEnd === null ? null : text(held.joinEnd),
      follow: text(held.follow),
      dest: text(held.dest),
    };
  }

  function publishEta(distanceM: number) {
    const now = Date.now();
    const next = estimateArrival(distanceM, speedometer.read(readPaceMps(now), now), now);
    const signature = etaSignature(next);
    if (signature === eta) return;
    eta = signature;
    publish({ eta: next });
  }

  function update(): void {
    const { hasLocation, direct, compass } = store.getState();
    if (!run || !user || !hasLocation) return;
    const { target, units } = run;
    const from = user;
    const way = findWay(target, from, gpsAccuracyM, direct);
    const relativeDeg = (to: LatLng) =>
      (getBearing(from.latitude, from.longitude, to.latitude, to.longitude) -
        (headingDeg ?? 0) +
        360) %
      360;
    const aimDeg = relativeDeg(way.aim);

    if (compass !== "unknown") {
      turnArrow(unwrapArrow(aimDeg), !isArrowSet);
      isArrowSet = true;
    }
    direction = headingDeg === null ? null : nextDirection(direction, relativeDeg(way.leg.to));

    const { devArrowHandoffDeg, devRadarStartRatePct } = useAppStore.getState();
    uncertainty = nextUncertainty(uncertainty, {
      sigmaM: combinedSigma(target.accuracy, gpsAccuracyM),
      nowMs: performance.now(),
      aimM: distanceBetween(from, way.aim),
      distanceM: way.distanceM,
      headingErrorDeg: headingErrorDeg(headingAccuracy, compass !== "missing"),
      handoffDeg: devArrowHandoffDeg,
    });
    const { arcHalfAngleDeg, isDotMode } = uncertainty;
    if (isDotMode) pulseSonar(sonarPulse(way.distanceM, devRadarStartRatePct / 100));
    else haptics.aim(aimDeg, performance.now());

    const { value, unit } = formatDistanceParts(way.leg.distanceM, units, isPrecise());
    publish({
      distance: {
        distValue: value,
        distUnit: unit,
        directionLabel: direction?.token ?? null,
        clockHour: direction?.clockHour ?? 0,
        legAt: way.leg.at,
      },
      trail: way.trail && trailStatus(way.trail),
      arcHalfAngleDeg,
      isDotMode,
    });
    publishEta(way.distanceM);
  }

  /** Headings come faster than anyone can read; the last of a turn counts all the same. */
  function updateSoon(): void {
    if (turnTimer !== undefined) return;
    const waitMs = turnedAtMs + HEADING_UPDATE_INTERVAL_MS - performance.now();
    turnTimer = setTimeout(
      () => {
        turnTimer = undefined;
        turnedAtMs = performance.now();
        update();
      },
      Math.max(0, waitMs),
    );
  }

  function takeHeading(sample: RotationVectorSample): void {
    const { cachedDeclination, headingTrim, northMode } = useAppStore.getState();
    const trueDeg = toTrueHeading(magneticHeading(sample), cachedDeclination);
    headingDeg = trimHeading(trueDeg, headingTrim);
    headingAccuracy = sample.accuracy;
    publish({ compass: "works" });
    const dialDeg = trueBearingToDialBearing(headingDeg, northMode, cachedDeclination);
    haptics.turn((dialDeg + 360) % 360, performance.now());
    updateSoon();
  }

  function takeFix(fix: SharedUserLocation): void {
    user = fix;
    gpsAccuracyM = fix.accuracy;
    if (fix.speed !== null && fix.speed >= 0) speedometer.smoothGpsSpeed(fix.speed, Date.now());
    const quality = gpsQuality(gpsAccuracyM);
    if (quality !== gpsQuality(store.getState().gps.accuracy)) {
      publish({ gps: { accuracy: gpsAccuracyM, poorSignal: quality === "poor" } });
    }
    publish({ hasLocation: true, setupError: null });
    update();
  }

  return {
    state: store,
    /** Leads to the target until the returned function is called. */
    start(target: NavigationTarget, options: RunOptions): () => void {
      run = { target, units: options.units };
      haptics = createTurnHaptics();
      publish({ setupError: null });
      const { sharedUserLocation, locationPermissionStatus } = useAppStore.getState();
      if (sharedUserLocation && locationPermissionStatus === "granted") {
        user = sharedUserLocation;
        publish({ hasLocation: true });
        update();
      }
      const stop = startSensing(
        {
          onRotation: (sample) => {
            options.reportRotationAccuracy(sample.accuracy);
            takeHeading(sample);
          },
          onNoCompass: () => {
            headingDeg = null;
            publish({ compass: "missing" });
            update();
          },
          onFix: takeFix,
          // An older position is no place to lead from: the arrow would stand there as if it knew.
          onFailed: (setupError) => publish({ setupError, hasLocation: false }),
        },
        options.headingIntervalMs,
      );
      return () => {
        stop();
        clearTimeout(turnTimer);
        turnTimer = undefined;
        run = null;
      };
    },
    setDirect(direct: boolean): void {
      publish({ direct });
      update();
    },
    togglePrecise(): void {
      publish({ precise: !isPrecise() });
      update();
    },
    /** Counts steps until the returned function is called: positions can't tell a walking pace. */
    followSteps(): () => void {
      const pedometer = createPedometer();
      accelerometer.setIntervalMs(STEP_INTERVAL_MS);
      const stop = accelerometer.listen((pull) => pedometer.take(pull, Date.now()));
      readPaceMps = pedometer.paceMps;
      return () => {
        stop();
        readPaceMps = () => null;
      };
    },
    update,
  };
}

export type Guidance = ReturnType<typeof createGuidance>;
