import { createUnwrapper } from "@/sensors/heading";
import { useAppStore } from "@/store/appStore";
import { hapticTrailFollowEngaged, hapticTrailOffTrail } from "@/theme/haptics";
import type { Reading } from "./reading";
import type { TrailMemory } from "./trailFollowing";
import { type SonarPulse, sonarPulse } from "./uncertainty";

const SAVE_INTERVAL_MS = 15_000;

/** Setters of the screen's animated values, which change without a render. */
export interface GuidanceMotion {
  /** The angle counts clockwise from the top of the screen, on past 360°. The first isn't animated. */
  turnArrow: (angleDeg: number, isFirst: boolean) => void;
  pulseSonar: (pulse: SonarPulse) => void;
  /** Heading noise of the simulated budget device, for the heading strip. */
  setCompassNoise: (errorDeg: number) => void;
}

/** Returns a function that passes the result of an update to the arrow and the sonar. */
export function createArrowUpdater({ turnArrow, pulseSonar }: GuidanceMotion) {
  const unwrap = createUnwrapper();
  return ({ aimDeg, distanceM, memory }: Reading, before: Reading | null) => {
    if (aimDeg !== null) turnArrow(unwrap(aimDeg), before === null || before.aimDeg === null);
    if (!memory.uncertainty.isDotMode) return;
    pulseSonar(sonarPulse(distanceM, useAppStore.getState().devRadarStartRatePct / 100));
  };
}

export function playTrailHaptics(now: TrailMemory, before: TrailMemory | undefined): void {
  if (now.engaged && !before?.engaged) hapticTrailFollowEngaged();
  if (now.offTrailM !== null && (before?.offTrailM ?? null) === null) hapticTrailOffTrail();
}

/** Saves the user's place on the trail every 15 s, so that the next visit continues from there. */
export function createTrailSaver() {
  let savedAtMs = -Infinity;
  return (pinId: string, { points, match }: TrailMemory) => {
    const nowMs = performance.now();
    const { trails, trailNav, ...actions } = useAppStore.getState();
    // Only for the pin's stored trail, not for directions routes and screenshots.
    if (!match || trails[pinId]?.points !== points || nowMs - savedAtMs < SAVE_INTERVAL_MS) return;
    savedAtMs = nowMs;
    // A new entry gets the destination "end", but guidance without an entry leads to the start.
    if (!trailNav[pinId]) actions.setTrailNavDestination(pinId, "start");
    actions.setTrailNavLastIndex(pinId, match.index);
  };
}
