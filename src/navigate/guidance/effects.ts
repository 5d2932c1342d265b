import { createUnwrapper } from "@/sensors/heading";
import { useAppStore } from "@/store/appStore";
import { hapticTrailFollowEngaged, hapticTrailOffTrail } from "@/theme/haptics";
import type { Reading } from "./reading";
import type { TrailMemory } from "./trailFollowing";
import { type SonarPulse, sonarPulse } from "./uncertainty";

const SAVE_INTERVAL_MS = 15_000;

/** Animated values: they move without a render. */
export interface GuidanceMotion {
  /** Degrees clockwise from the top of the screen, unwrapped. The first angle isn't animated. */
  turnArrow: (angleDeg: number, isFirst: boolean) => void;
  pulseSonar: (pulse: SonarPulse) => void;
  /** The error of a simulated compass, for the heading strip. */
  swayCompass: (errorDeg: number) => void;
}

/** Turns the arrow and pulses the sonar. */
export function createMover({ turnArrow, pulseSonar }: GuidanceMotion) {
  const unwrap = createUnwrapper();
  return ({ aimDeg, distanceM, memory }: Reading, before: Reading | null) => {
    if (aimDeg !== null) turnArrow(unwrap(aimDeg), before === null || before.aimDeg === null);
    if (!memory.uncertainty.isDotMode) return;
    pulseSonar(sonarPulse(distanceM, useAppStore.getState().devRadarStartRatePct / 100));
  };
}

export function feelTrail(now: TrailMemory, before: TrailMemory | undefined): void {
  if (now.engaged && !before?.engaged) hapticTrailFollowEngaged();
  if (now.offTrailM !== null && (before?.offTrailM ?? null) === null) hapticTrailOffTrail();
}

/** Saves the place on the trail: the next visit goes on from the same leg, also after a kill. */
export function createTrailSaver() {
  let savedAtMs = -Infinity;
  return (pinId: string, { points, match }: TrailMemory) => {
    const nowMs = performance.now();
    const { trails, trailNav, ...actions } = useAppStore.getState();
    // Routes, and trails that are only staged, are not the pin's own.
    if (!match || trails[pinId]?.points !== points || nowMs - savedAtMs < SAVE_INTERVAL_MS) return;
    savedAtMs = nowMs;
    // A new entry would otherwise lead to the other end.
    if (!trailNav[pinId]) actions.setTrailNavDestination(pinId, "start");
    actions.setTrailNavLastIndex(pinId, match.index);
  };
}
