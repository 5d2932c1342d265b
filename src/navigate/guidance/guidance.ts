import { trueBearingToDialBearing } from "@/geo/bearings";
import { formatDistance, formatDistanceParts, getDistancePrecision } from "@/geo/format";
import { distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng, UnitSystem } from "@/geo/types";
import { accelerometer } from "@/platform/accelerometer";
import { onAppStateChange } from "@/platform/appState";
import { deviceHeadingDeg } from "@/sensors/deviceHeading";
import { createUnwrapper, isSeenFromBelow } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { type Direction, nextDirection } from "./direction";
import { estimateArrival, etaSignature } from "./eta";
import { createGuidanceState, type TrailStatus } from "./guidanceState";
import { startSensing } from "./sensing";
import { createSpeedometer } from "./speed";
import { MAX_STRAY_SHARE, type Standpoint, strayedM } from "./standpoint";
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
/** What is shown grows old also while neither the phone nor its owner moves. */
const REVIEW_INTERVAL_MS = 5000;
/** Nobody who stands on the target can be told where it lies. */
const ON_TARGET_M = 1;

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
  let sensing: ReturnType<typeof startSensing> | null = null;
  let user: Standpoint | null = null;
  let attitude: RotationVectorSample | null = null;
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
    const nowMs = performance.now();
    const speedMps = speedometer.read(readPaceMps(nowMs), nowMs);
    const next = estimateArrival(distanceM, speedMps, Date.now());
    const signature = etaSignature(next);
    if (signature === eta) return;
    eta = signature;
    publish({ eta: next });
  }

  /** Clockwise from the top of the screen; from north where no heading is known. */
  function relativeDeg(from: LatLng, to: LatLng): number {
    const bearingDeg = getBearing(from.latitude, from.longitude, to.latitude, to.longitude);
    if (!attitude) return bearingDeg;
    const turnDeg = bearingDeg - deviceHeadingDeg(attitude);
    return ((isSeenFromBelow(attitude) ? -turnDeg : turnDeg) + 360) % 360;
  }

  function publishGps(accuracy: number | null) {
    const quality = gpsQuality(accuracy);
    if (quality === gpsQuality(store.getState().gps.accuracy)) return;
    publish({ gps: { accuracy, poorSignal: quality === "poor" } });
  }

  /** No arrow and no word may point from a place where the user perhaps is no more. */
  function loseUser() {
    isArrowSet = false;
    publish({ hasLocation: false });
  }

  function update(): void {
    if (!run || !user) return;
    const { direct, compass } = store.getState();
    const { target, units } = run;
    const { fix } = user;
    const nowMs = Date.now();
    // A clock that was set back would let an old position pass for a new one.
    user.heldAtMs = Math.min(user.heldAtMs, nowMs);
    const strayM = strayedM(user, nowMs);
    const accuracyM = strayM > 0 ? (fix.accuracy ?? 0) + strayM : fix.accuracy;
    const way = findWay(target, fix, accuracyM, direct);
    const aimM = distanceBetween(fix, way.aim);
    if (strayM > aimM * MAX_STRAY_SHARE) {
      loseUser();
      sensing?.awaitFix();
      return;
    }
    publishGps(accuracyM);

    const aimDeg = relativeDeg(fix, way.aim);
    if (compass !== "unknown") {
      turnArrow(unwrapArrow(aimDeg), !isArrowSet);
      isArrowSet = true;
    }
    const hasDirection = attitude !== null && way.leg.distanceM >= ON_TARGET_M;
    direction = hasDirection ? nextDirection(direction, relativeDeg(fix, way.leg.to)) : null;

    const { devArrowHandoffDeg, devRadarStartRatePct } = useAppStore.getState();
    uncertainty = nextUncertainty(uncertainty, {
      sigmaM: combinedSigma(target.accuracy, accuracyM),
      nowMs: performance.now(),
      aimM,
      distanceM: way.distanceM,
      headingErrorDeg: headingErrorDeg(attitude?.accuracy ?? null, compass !== "missing"),
      handoffDeg: devArrowHandoffDeg,
    });
    const { arcHalfAngleDeg, isDotMode } = uncertainty;
    if (isDotMode) pulseSonar(sonarPulse(way.distanceM, devRadarStartRatePct / 100));
    else if (attitude) haptics.aim(aimDeg, performance.now());

    const { value, unit } = formatDistanceParts(way.leg.distanceM, units, isPrecise());
    publish({
      hasLocation: true,
      setupError: null,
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
    attitude = sample;
    publish({ compass: "works" });
    const { cachedDeclination, northMode } = useAppStore.getState();
    const dialDeg = trueBearingToDialBearing(
      deviceHeadingDeg(sample),
      northMode,
      cachedDeclination,
    );
    haptics.turn((dialDeg + 360) % 360, performance.now());
    updateSoon();
  }

  function takeFix(fix: SharedUserLocation, heldAtMs?: number): void {
    // The store's position is looked at again after each start.
    if (fix !== user?.fix) {
      user = { fix, heldAtMs: heldAtMs ?? fix.timestamp };
      // The speed of one that the store had already may be long past.
      if (heldAtMs !== undefined && fix.speed !== null && fix.speed >= 0) {
        speedometer.smoothGpsSpeed(fix.speed, performance.now());
      }
    }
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
        takeFix(sharedUserLocation);
      }
      sensing = startSensing(
        {
          onRotation: (sample) => {
            options.reportRotationAccuracy(sample.accuracy);
            takeHeading(sample);
          },
          onNoCompass: () => {
            attitude = null;
            publish({ compass: "missing" });
            update();
          },
          onFix: takeFix,
          onFailed: (setupError) => {
            user = null;
            loseUser();
            publish({ setupError });
          },
        },
        options.headingIntervalMs,
      );
      const { stop } = sensing;
      const review = setInterval(update, REVIEW_INTERVAL_MS);
      const endAppStateWatch = onAppStateChange(update);
      return () => {
        stop();
        sensing = null;
        clearInterval(review);
        endAppStateWatch();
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
      const stop = accelerometer.listen((pull) => pedometer.take(pull, performance.now()));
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
