import { normalizeDeg, trueBearingToDialBearing } from "@/geo/bearings";
import type { TrailPoint } from "@/geo/types";
import { createTrailFinder } from "@/navigate/target/guidingTrail";
import { isMemberTarget, type NavigationTarget } from "@/navigate/target/navigationTarget";
import { onAppStateChange } from "@/platform/appState";
import { deviceHeadingDeg } from "@/sensors/deviceHeading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";
import type { SharedUserLocation } from "@/store/types";
import {
  createArrowUpdater,
  createTrailSaver,
  playTrailHaptics,
  type GuidanceMotion,
} from "./effects";
import { createGuidanceState, shownReading } from "./guidanceState";
import { createInputs } from "./inputs";
import { navDebugState } from "./navDebug";
import { INITIAL_MEMORY, readGuidance, type Reading } from "./reading";
import { startGuidanceSensors } from "./sensing";
import { createTurnHaptics } from "./turnHaptics";

const HEADING_UPDATE_INTERVAL_MS = 60;
/** Interval of updates without new samples: the last position becomes less certain with time. */
const REVIEW_INTERVAL_MS = 1000;
/** From this distance to a route's end on, the arrow points straight to a rally member. */
const ROUTE_END_M = 25;

/** A directions route to the target. */
interface PlannedRoute {
  points: readonly TrailPoint[];
  /** Average speed of the route; null on foot, where the arrival time uses the user's speed. */
  averageMps: number | null;
}

interface RunOptions {
  headingIntervalMs: number;
  reportRotationAccuracy: (accuracy: number) => void;
}

/**
 * The guidance of one visit to the navigate screen. It updates its state with each position and heading.
 * A restart of the loop keeps the angle of the arrow, the speed and the place on the trail.
 */
export function createGuidance(motion: GuidanceMotion) {
  const { store, publish } = createGuidanceState();
  const inputs = createInputs();
  const findTrail = createTrailFinder();
  const move = createArrowUpdater(motion);
  const saveTrail = createTrailSaver();
  let target: NavigationTarget | null = null;
  let route: PlannedRoute | null = null;
  let latest: Reading | null = null;
  let haptics = createTurnHaptics();
  let headingTimer: ReturnType<typeof setTimeout> | undefined;

  function readSituation(to: NavigationTarget) {
    const { direct, compass } = store.getState();
    // A rally member may have left the end of the route, so the direct way ignores the route.
    const isStraight = direct && isMemberTarget(to);
    const trail = isStraight ? null : findTrail(to.id, route?.points ?? null, direct);
    // The pin is at the start of its trail: its accuracy says nothing about the end.
    const isOtherEnd = !route && trail?.destination === "end";
    const aim = isOtherEnd ? { ...to, accuracy: 0 } : to;
    return inputs.read(aim, { trail, routeMps: route?.averageMps ?? null }, compass);
  }

  function updateArrow(): void {
    const situation = target && readSituation(target);
    if (!target || !situation) return;
    const before = latest;
    const reading = readGuidance(situation, before?.memory ?? INITIAL_MEMORY);
    // The member may stand beside the street or have walked on since the route was planned.
    if (situation.trail && isMemberTarget(target) && reading.distanceM <= ROUTE_END_M) {
      return setDirect(true);
    }
    latest = reading;
    const { aimDeg, memory } = latest;
    const isAimFelt = situation.hasCompass && !memory.uncertainty.isDotMode;
    move(latest, before);
    playTrailHaptics(memory.trail, before?.memory.trail);
    if (aimDeg !== null && isAimFelt) haptics.aim(aimDeg, situation.nowMs);
    saveTrail(target.id, memory.trail);
    publish(shownReading(store.getState(), situation, latest));
  }

  function setDirect(direct: boolean): void {
    publish({ direct });
    updateArrow();
  }

  function handleRotationSample(sample: RotationVectorSample): void {
    const errorDeg = inputs.setRotation(sample);
    if (errorDeg !== 0) motion.setCompassNoise(errorDeg);
    publish({ compass: "works" });
    const { cachedDeclination, northMode } = useAppStore.getState();
    const headingDeg = deviceHeadingDeg(sample) + errorDeg;
    const dialDeg = trueBearingToDialBearing(headingDeg, northMode, cachedDeclination);
    haptics.turn(normalizeDeg(dialDeg), performance.now());
    headingTimer ??= setTimeout(() => {
      headingTimer = undefined;
      updateArrow();
    }, HEADING_UPDATE_INTERVAL_MS);
  }

  function handleSample(fix: SharedUserLocation): void {
    inputs.setFix(fix);
    updateArrow();
  }

  return {
    state: store,
    updateArrow,
    /** Guides to the target until the returned function is called. */
    runGuidanceLoop(to: NavigationTarget, options: RunOptions): () => void {
      target = to;
      haptics = createTurnHaptics();
      publish({ setupError: null });
      const { sharedUserLocation, locationPermissionStatus } = asShown(useAppStore.getState());
      if (sharedUserLocation && locationPermissionStatus === "granted") {
        handleSample(sharedUserLocation);
      }
      const stopSensors = startGuidanceSensors(
        {
          onRotation: (sample) => {
            options.reportRotationAccuracy(sample.accuracy);
            handleRotationSample(sample);
          },
          onNoCompass: (compass) => {
            inputs.setRotation(null);
            publish({ compass });
            updateArrow();
          },
          onFix: handleSample,
          onNoFix: (setupError) => {
            inputs.setFix(null);
            latest = latest && { ...latest, aimDeg: null };
            publish({ hasLocation: false, setupError });
          },
        },
        options.headingIntervalMs,
      );
      const review = setInterval(updateArrow, REVIEW_INTERVAL_MS);
      const endAppStateWatch = onAppStateChange(updateArrow);
      return () => {
        stopSensors();
        clearInterval(review);
        endAppStateWatch();
        clearTimeout(headingTimer);
        headingTimer = undefined;
        target = null;
      };
    },
    /** Replaces the record of the same target after it has moved or was renamed. */
    moveTarget(to: NavigationTarget): void {
      if (!target) return;
      target = to;
      updateArrow();
    },
    followRoute(next: PlannedRoute | null): void {
      // After a reroute the arrow leads along the new route.
      if (route) publish({ direct: false });
      route = next;
      updateArrow();
    },
    setDirect,
    setPrecise: (precise: boolean) => publish({ precise }),
    detectWalking: inputs.detectWalking,
    /** The user's matched position on the trail; null without one. */
    trailMatch: () => latest?.memory.trail.match ?? null,
    /** Whether the user has reached the target on this visit. */
    hasReached: () => latest?.memory.progress.hasReached ?? false,
    /** Values for the debug panel; null before the first position. */
    inspect() {
      const samples = inputs.latest();
      const situation = target && readSituation(target);
      return latest && samples && situation && navDebugState(samples, situation, latest);
    },
  };
}

export type Guidance = ReturnType<typeof createGuidance>;
