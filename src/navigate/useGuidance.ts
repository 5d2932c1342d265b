/*
 * Connects the guidance object to React: it is created once, writes to shared values through
 * callbacks, and runs its loop in an effect. Angles and pulses so reach the animation without a
 * render. The effects run in their written order: route, loop, then target position.
 */
import { useEffect, useEffectEvent, useReducer, useState } from "react";
import { useSharedValue, withSpring } from "react-native-reanimated";
import { useAppStore } from "@/store/appStore";
import { createGuidance } from "./guidance/guidance";
import { sonarPulse } from "./guidance/uncertainty";
import type { NavigationTarget } from "./target/navigationTarget";
import type { GuidanceTrail } from "./target/useGuidanceTrail";

const ARROW_SPRING = { damping: 28, stiffness: 75, mass: 1 };
const HEADING_INTERVAL_MS = { normal: 16, saver: 33 };
const INITIAL_PULSE = sonarPulse(Infinity);

function plannedRoute({ trail: { points }, route }: GuidanceTrail) {
  if (!route) return null;
  // The check of the duration prevents a division by zero. A ride of 12,000 m in 1,200 s averages
  // 10 m/s; a walk, or a ride with a duration of 0, gets null.
  const isRide = route.mode !== "walking" && route.durationS > 0;
  return { points, averageMps: isRide ? route.distanceM / route.durationS : null };
}

/** Runs the guidance loop while the screen is mounted. `motion` holds its animated values. */
export function useGuidance(
  target: NavigationTarget,
  guidanceTrail: GuidanceTrail | null,
  reportRotationAccuracy: (accuracy: number) => void,
) {
  const rotationDeg = useSharedValue(0);
  const sonarCycleMs = useSharedValue(INITIAL_PULSE.cycleMs);
  const sonarDuty = useSharedValue(INITIAL_PULSE.duty);
  const compassNoiseDeg = useSharedValue(0);
  const [guidance] = useState(() =>
    createGuidance({
      // The first angle is set at once. With a spring, the arrow would swing there from its
      // initial 0 degrees.
      turnArrow: (angleDeg, isFirst) =>
        rotationDeg.set(isFirst ? angleDeg : withSpring(angleDeg, ARROW_SPRING)),
      pulseSonar: ({ cycleMs, duty }) => {
        sonarCycleMs.set(cycleMs);
        sonarDuty.set(duty);
      },
      setCompassNoise: (errorDeg) => compassNoiseDeg.set(errorDeg),
    }),
  );
  const headingIntervalMs = HEADING_INTERVAL_MS[useAppStore((state) => state.powerMode)];
  // This effect comes before the loop's start, so that the first angle of the arrow is right.
  useEffect(
    () => guidance.followRoute(guidanceTrail && plannedRoute(guidanceTrail)),
    [guidance, guidanceTrail],
  );
  const [attempt, retry] = useReducer((before: number) => before + 1, 0);
  // Reads the latest `target` without being a dependency, so a new record with the same id doesn't
  // restart the loop.
  const start = useEffectEvent((options: Parameters<typeof guidance.runGuidanceLoop>[1]) =>
    guidance.runGuidanceLoop(target, options),
  );
  // The return value of the loop call serves as the cleanup. `attempt` is listed only so that
  // `retry` starts the loop again.
  useEffect(
    () => start({ headingIntervalMs, reportRotationAccuracy }),
    [target.id, headingIntervalMs, reportRotationAccuracy, attempt],
  );
  // Passes on a target that moves while its id stays the same, such as a rally member.
  useEffect(() => guidance.moveTarget(target), [guidance, target]);
  return { guidance, retry, motion: { rotationDeg, sonarCycleMs, sonarDuty }, compassNoiseDeg };
}
