/*
 * Turns each rotation sample into a true heading, which goes into a mutable aim and on to the
 * caller without setting state. While the user is aiming, a separate timer reads the same aim and
 * copies its steadiness into state when that changes. The sensor subscription lasts as long as the
 * hook is mounted, so headings still arrive after the guess, when the timer has stopped.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { followRotation, type RotationObstacle } from "@/sensors/followRotation";
import { quaternionToHeading, toTrueHeading } from "@/sensors/heading";
import { useAppStore } from "@/store/appStore";
import { type Aim, type AimState, createAim, NOT_AIMED } from "./aim";

const AIM_SENSOR_INTERVAL_MS = 33;
const RATE = { tag: "guess-aim", intervalMs: AIM_SENSOR_INTERVAL_MS };
const AIM_CHECK_INTERVAL_MS = 200;

interface Options {
  /** False after the guess; headings go on. */
  isAiming: boolean;
  onAccuracy: (accuracy: number) => void;
  /** Called for every sample; must not render. */
  onHeading: (headingDeg: number) => void;
}

/** The phone's direction. Renders only when the steadiness changes. */
export function useAim({ isAiming, onAccuracy, onHeading }: Options): AimState & {
  aim: Aim;
  obstacle: RotationObstacle | null;
} {
  const [aim] = useState(createAim);
  const [state, setState] = useState(NOT_AIMED);
  const [obstacle, setObstacle] = useState<RotationObstacle | null>(null);
  // Effect events call the latest callbacks, so a new function from the caller doesn't restart the
  // sensor.
  const reportAccuracy = useEffectEvent(onAccuracy);
  const tellHeading = useEffectEvent(onHeading);

  useEffect(() => {
    let isMissed = false;
    return followRotation(
      ({ qx, qy, qz, qw, accuracy }) => {
        // Only the first sample after a failure clears the obstacle; ordinary samples set no
        // state.
        if (isMissed) setObstacle(null);
        isMissed = false;
        reportAccuracy(accuracy);
        const { cachedDeclination } = useAppStore.getState();
        const headingDeg = toTrueHeading(quaternionToHeading(qx, qy, qz, qw), cachedDeclination);
        aim.add(headingDeg, performance.now());
        tellHeading(headingDeg);
      },
      RATE,
      (reason) => {
        isMissed = true;
        setObstacle(reason);
      },
    );
  }, [aim]);

  useEffect(() => {
    if (!isAiming) return;
    const timer = setInterval(() => {
      const next = aim.check(performance.now());
      // Returning the previous object lets React skip the render.
      setState((before) =>
        before.steady === next.steady && before.unstable === next.unstable ? before : next,
      );
    }, AIM_CHECK_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [aim, isAiming]);

  return { ...state, aim, obstacle };
}
