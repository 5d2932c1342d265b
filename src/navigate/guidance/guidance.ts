import { normalizeDeg, trueBearingToDialBearing } from "@/geo/bearings";
import type { TrailPoint } from "@/geo/types";
import { FT_PER_M } from "@/geo/units";
import { createTrailFinder } from "@/navigate/target/guidingTrail";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { accuracyNowM, positionAgeMs, strayedM } from "@/location/standpoint";
import { accelerometer } from "@/platform/accelerometer";
import { onAppStateChange } from "@/platform/appState";
import { deviceHeadingDeg } from "@/sensors/deviceHeading";
import type { RotationObstacle } from "@/sensors/followRotation";
import { createUnwrapper, isSeenFromBelow } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { fixtureNowMs } from "@/store/screenshotMode";
import { asShown } from "@/store/staged";
import type { SharedUserLocation } from "@/store/types";
import { hapticTrailFollowEngaged, hapticTrailOffTrail } from "@/theme/haptics";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import { createBudgetDevice } from "./budgetDevice";
import { arrived, estimateArrival, etaSignature } from "./eta";
import { createGuidanceState } from "./guidanceState";
import { type Moment, navDebugState } from "./navDebug";
import { nextProgress, NO_WAY_GONE } from "./reached";
import { NEW_GUIDANCE, readGuidance, type Reading, type Situation } from "./reading";
import { startSensing } from "./sensing";
import { createSpeedometer } from "./speed";
import { createPedometer } from "./steps";
import type { TrailMemory } from "./trailFollowing";
import { createTurnHaptics } from "./turnHaptics";
import { type SonarPulse, sonarPulse } from "./uncertainty";

const HEADING_UPDATE_INTERVAL_MS = 60;
const STEP_INTERVAL_MS = 50;
/** What is shown grows old also while neither the phone nor its owner moves. */
const REVIEW_INTERVAL_MS = 5000;
/** A pixel on the heading strip. */
const AIM_STEP_DEG = 0.25;
/** The speed of an older position may be long past. */
const FRESH_MS = 1000;

/** Between two writes of the place on the trail to the store. */
const SAVE_INTERVAL_MS = 15_000;

/** A route to the target, from its start. */
interface PlannedWay {
  points: readonly TrailPoint[];
  /** On wheels, over all of it. */
  averageMps: number | null;
}

/** What moves without a render. */
interface MovingParts {
  /** Clockwise from the top of the screen; past a whole turn it counts on. The first is no turn. */
  turnArrow: (angleDeg: number, isFirst: boolean) => void;
  pulseSonar: (pulse: SonarPulse) => void;
  /** By how much a simulated compass is off, for what has its heading from elsewhere. */
  swayCompass: (errorDeg: number) => void;
}

interface RunOptions {
  headingIntervalMs: number;
  /** Hears the accuracy of each heading. */
  reportRotationAccuracy: (accuracy: number) => void;
}

/**
 * Reads the way anew with each position and heading, and shows what has changed. One for each visit:
 * what it has learned outlasts a new start, so that a target that moves doesn't make the arrow swing.
 */
export function createGuidance({ turnArrow, pulseSonar, swayCompass }: MovingParts) {
  const { store, publish } = createGuidanceState();
  const findTrail = createTrailFinder();
  const speedometer = createSpeedometer();
  const unwrapArrow = createUnwrapper();
  const budgetDevice = createBudgetDevice();
  let target: NavigationTarget | null = null;
  let planned: PlannedWay | null = null;
  let user: SharedUserLocation | null = null;
  let userAtMs: number | null = null;
  let fixIntervalMs: number | null = null;
  let attitude: RotationVectorSample | null = null;
  let memory = NEW_GUIDANCE;
  let savedAtMs = -Infinity;
  let readPaceMps: (nowMs: number) => number | null = () => null;
  let haptics = createTurnHaptics();
  let progress = NO_WAY_GONE;
  let isArrowSet = false;
  let eta = "";
  let latest: Moment | null = null;
  let turnedAtMs = -Infinity;
  let turnTimer: ReturnType<typeof setTimeout> | undefined;

  /** How things stand, as far as the sensors can tell. */
  function perceive(to: NavigationTarget, at: SharedUserLocation): Situation {
    const { direct, compass } = store.getState();
    const state = useAppStore.getState();
    const situation: Situation = {
      target: to,
      // Straight to somebody is to where they are, not to where the route was planned to.
      trail: direct && to.member ? null : findTrail(to.id, planned?.points ?? null, direct),
      user: at,
      accuracyM: accuracyNowM(at),
      attitude: attitude && {
        headingDeg: deviceHeadingDeg(attitude),
        accuracy: attitude.accuracy,
        isSeenFromBelow: isSeenFromBelow(attitude),
      },
      hasCompass: compass === "works" || compass === "unknown",
      nowMs: performance.now(),
      handoffDeg: state.devArrowHandoffDeg,
      approach: state.devApproachSim
        ? { distanceM: state.devApproachSimDistM, sigmaM: state.devApproachSimAccFt / FT_PER_M }
        : null,
    };
    return state.devSimulateBudgetDevice ? budgetDevice.perceive(situation) : situation;
  }

  function update(): void {
    if (!target || !user) return;
    const situation = perceive(target, user);
    const reading = readGuidance(situation, memory);
    latest = { fix: user, fixIntervalMs, rotation: attitude, situation, reading };
    feelTrail(memory.trail, reading.memory.trail);
    memory = reading.memory;
    progress = nextProgress(progress, {
      distanceM: reading.distanceM,
      sigmaM: memory.uncertainty.sigmaM,
      nearM: useAppStore.getState().devArrivalFloorM,
    });
    saveTrailIndex(target.id, memory.trail);
    move(reading);
    publishGps(situation.accuracyM);
    publishReading(reading, situation.approach !== null);
    publishEta(reading);
    const ageMs = positionAgeMs(user);
    publish({ silentSinceMs: strayedM(ageMs) > 0 ? Date.now() - ageMs : null });
  }

  function feelTrail(before: TrailMemory, now: TrailMemory) {
    if (now.engaged && !before.engaged) hapticTrailFollowEngaged();
    if (now.offTrailM !== null && before.offTrailM === null) hapticTrailOffTrail();
  }

  /** The next visit goes on from the same leg of the trail, also after the app was killed. */
  function saveTrailIndex(pinId: string, { points, match }: TrailMemory) {
    const nowMs = performance.now();
    const { trails, trailNav, ...actions } = useAppStore.getState();
    // Routes, and trails that are only staged, are not the pin's own.
    if (!match || trails[pinId]?.points !== points || nowMs - savedAtMs < SAVE_INTERVAL_MS) return;
    savedAtMs = nowMs;
    // A new entry would otherwise lead to the other end.
    if (!trailNav[pinId]) actions.setTrailNavDestination(pinId, "start");
    actions.setTrailNavLastIndex(pinId, match.index);
  }

  function move({ aimDeg, distanceM, memory: { uncertainty } }: Reading) {
    if (aimDeg !== null) {
      turnArrow(unwrapArrow(aimDeg), !isArrowSet);
      isArrowSet = true;
    }
    const { devRadarStartRatePct } = useAppStore.getState();
    if (uncertainty.isDotMode) pulseSonar(sonarPulse(distanceM, devRadarStartRatePct / 100));
    else if (aimDeg !== null) haptics.aim(aimDeg, performance.now());
  }

  function publishGps(accuracy: number | null) {
    const quality = gpsQuality(accuracy);
    if (quality === gpsQuality(store.getState().gps.accuracy)) return;
    publish({ gps: { accuracy, poorSignal: quality === "poor" } });
  }

  function publishReading(reading: Reading, isSimulated: boolean) {
    const { bearingDeg, direction, leg, memory } = reading;
    const { trail, uncertainty } = memory;
    const { offTrailM, joinAt, isFar, held } = trail;
    const { arcHalfAngleDeg, isBearingPrecise, isDotMode, isWithinError } = uncertainty;
    publish({
      hasLocation: true,
      setupError: null,
      distanceM: leg.distanceM,
      legAt: leg.at,
      aimBearingDeg: Math.round(bearingDeg / AIM_STEP_DEG) * AIM_STEP_DEG,
      direction,
      trail: held && { offTrailM, joinAt, isFar, ...held },
      // Where no direction is known, an arc would still show one.
      arcHalfAngleDeg: isWithinError ? 0 : arcHalfAngleDeg,
      isBearingPrecise,
      isDotMode,
      isHere: isWithinError && !store.getState().gps.poorSignal,
      approach: isSimulated
        ? {
            sigmaFt: Math.round(uncertainty.sigmaM * FT_PER_M),
            halfAngleDeg: Math.round(uncertainty.halfAngleDeg),
          }
        : null,
    });
  }

  function publishEta({ distanceM }: Reading) {
    const nowMs = performance.now();
    const state = useAppStore.getState();
    const speedMps =
      state.activeFixture?.fix.speedMps ?? speedometer.read(readPaceMps(nowMs), nowMs);
    const next = state.devForceArrival
      ? arrived(speedMps)
      : estimateArrival(distanceM, speedMps, fixtureNowMs(), planned?.averageMps);
    const signature = etaSignature(next);
    if (signature === eta) return;
    eta = signature;
    publish({ eta: next });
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
    const { cachedDeclination, northMode, devSimulateBudgetDevice } = useAppStore.getState();
    const errorDeg = devSimulateBudgetDevice ? budgetDevice.sway() : 0;
    if (devSimulateBudgetDevice) swayCompass(errorDeg);
    const headingDeg = deviceHeadingDeg(sample) + errorDeg;
    const dialDeg = trueBearingToDialBearing(headingDeg, northMode, cachedDeclination);
    haptics.turn(normalizeDeg(dialDeg), performance.now());
    updateSoon();
  }

  function loseHeading(compass: RotationObstacle): void {
    attitude = null;
    isArrowSet = false;
    publish({ compass });
    update();
  }

  function takeNewFix(fix: SharedUserLocation): void {
    const nowMs = performance.now();
    if (positionAgeMs(fix) < FRESH_MS && fix.speed !== null && fix.speed >= 0) {
      speedometer.smoothGpsSpeed(fix.speed, nowMs);
    }
    if (useAppStore.getState().devSimulateBudgetDevice) budgetDevice.drift();
    fixIntervalMs = userAtMs === null ? null : nowMs - userAtMs;
    userAtMs = nowMs;
    user = fix;
  }

  function takeFix(fix: SharedUserLocation): void {
    // The store's position is looked at again after each start.
    if (fix !== user) takeNewFix(fix);
    update();
  }

  return {
    state: store,
    /** Leads to the target until the returned function is called. */
    start(to: NavigationTarget, options: RunOptions): () => void {
      target = to;
      haptics = createTurnHaptics();
      progress = { ...NO_WAY_GONE, hasReached: progress.hasReached };
      publish({ setupError: null });
      const { sharedUserLocation, locationPermissionStatus } = asShown(useAppStore.getState());
      if (sharedUserLocation && locationPermissionStatus === "granted") {
        takeFix(sharedUserLocation);
      }
      const stop = startSensing(
        {
          onRotation: (sample) => {
            options.reportRotationAccuracy(sample.accuracy);
            takeHeading(sample);
          },
          onNoCompass: loseHeading,
          onFix: takeFix,
          onFailed: (setupError) => {
            user = null;
            isArrowSet = false;
            publish({ hasLocation: false, setupError });
          },
        },
        options.headingIntervalMs,
      );
      const review = setInterval(update, REVIEW_INTERVAL_MS);
      const endAppStateWatch = onAppStateChange(update);
      return () => {
        stop();
        clearInterval(review);
        endAppStateWatch();
        clearTimeout(turnTimer);
        turnTimer = undefined;
        target = null;
      };
    },
    /** The target has moved, or is called otherwise: the way goes on. */
    moveTarget(to: NavigationTarget): void {
      if (!target) return;
      target = to;
      update();
    },
    /** Leads along a route, or again without one. */
    follow(route: PlannedWay | null): void {
      planned = route;
      update();
    },
    /** Where on the trail the user is, with what tells its legs apart. */
    trailMatch: () => memory.trail.match,
    /** The user has come to the target on this visit. */
    hasReached: () => progress.hasReached,
    setDirect(direct: boolean): void {
      publish({ direct });
      update();
    },
    setPrecise: (precise: boolean) => publish({ precise }),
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
    /** The figures behind what is shown; null before there are any. */
    inspect: () => latest && navDebugState(latest),
    update,
  };
}

export type Guidance = ReturnType<typeof createGuidance>;
