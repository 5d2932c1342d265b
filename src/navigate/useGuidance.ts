import { useEffect, useEffectEvent, useReducer, useState } from "react";
import { useSharedValue, withSpring } from "react-native-reanimated";
import { useAppStore } from "@/store/appStore";
import { createGuidance } from "./guidance/guidance";
import { sonarPulse } from "./guidance/uncertainty";
import type { NavigationTarget } from "./target/navigationTarget";
import type { GuidingWay } from "./target/useGuidingWay";

const ARROW_SPRING = { damping: 28, stiffness: 75, mass: 1 };
const HEADING_INTERVAL_MS = { normal: 16, saver: 33 };
const SLOWEST_PULSE = sonarPulse(Infinity);

function plannedWay({ trail: { points }, route }: GuidingWay) {
  if (!route) return null;
  const isRide = route.mode !== "walking" && route.durationS > 0;
  return { points, averageMps: isRide ? route.distanceM / route.durationS : null };
}

/** Runs the guidance loop while the screen is mounted. `motion` holds the animated values. */
export function useGuidance(
  target: NavigationTarget,
  way: GuidingWay | null,
  reportRotationAccuracy: (accuracy: number) => void,
) {
  const rotationDeg = useSharedValue(0);
  const sonarCycleMs = useSharedValue(SLOWEST_PULSE.cycleMs);
  const sonarDuty = useSharedValue(SLOWEST_PULSE.duty);
  const compassErrorDeg = useSharedValue(0);
  const [guidance] = useState(() =>
    createGuidance({
      turnArrow: (angleDeg, isFirst) =>
        rotationDeg.set(isFirst ? angleDeg : withSpring(angleDeg, ARROW_SPRING)),
      pulseSonar: ({ cycleMs, duty }) => {
        sonarCycleMs.set(cycleMs);
        sonarDuty.set(duty);
      },
      swayCompass: (errorDeg) => compassErrorDeg.set(errorDeg),
    }),
  );
  const headingIntervalMs = HEADING_INTERVAL_MS[useAppStore((state) => state.powerMode)];
  // Before the loop starts, so that the arrow's first angle is right.
  useEffect(() => guidance.followRoute(way && plannedWay(way)), [guidance, way]);
  const [attempt, retry] = useReducer((before: number) => before + 1, 0);
  const start = useEffectEvent((options: Parameters<typeof guidance.runGuidanceLoop>[1]) =>
    guidance.runGuidanceLoop(target, options),
  );
  useEffect(
    () => start({ headingIntervalMs, reportRotationAccuracy }),
    [target.id, headingIntervalMs, reportRotationAccuracy, attempt],
  );
  useEffect(() => guidance.moveTarget(target), [guidance, target]);
  return { guidance, retry, motion: { rotationDeg, sonarCycleMs, sonarDuty }, compassErrorDeg };
}
