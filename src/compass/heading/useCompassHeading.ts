import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { type SharedValue, useSharedValue } from "react-native-reanimated";
import { perfLog } from "@/platform/perfLog";
import { followRotation, type RotationObstacle } from "@/sensors/followRotation";
import { createUnwrapper, quaternionToHeading } from "@/sensors/heading";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import { logHeadings } from "./logHeadings";

type CompassState = "starting" | "works" | RotationObstacle;

interface CompassHeading {
  state: CompassState;
  /** Unwrapped heading from magnetic north; see `Dial`. */
  heading: SharedValue<number>;
  declinationOffset: SharedValue<number>;
  /** The heading from the dial's north for event handlers; null while there is none. */
  readHeading: () => number | null;
  /** Stops the dial while its tab has no focus. */
  setFocused: (isFocused: boolean) => void;
}

/**
 * Follows the phone while the app is in the foreground. Each sample reaches the dial as it comes:
 * the sensor's own filter is the only one.
 */
export function useCompassHeading(
  isAppActive: boolean,
  onAccuracy: (accuracy: number) => void,
  onTurn: (dialHeadingDeg: number) => void,
): CompassHeading {
  const heading = useSharedValue(0);
  const declinationOffset = useSharedValue(0);
  /** Sensor heading that counts on past 360°; null without a sample. */
  const latest = useRef<number | null>(null);
  const focusedRef = useRef(false);
  const [state, setState] = useState<CompassState>("starting");
  const reportAccuracy = useEffectEvent(onAccuracy);
  const feel = useEffectEvent(onTurn);

  useEffect(() => {
    perfLog("SENSOR", "rv-effect-run", { appActive: isAppActive });
    if (!isAppActive) {
      perfLog("SENSOR", "rv-unsubscribe", { reason: "deps-gate", appActive: false });
      return;
    }
    const unwrap = createUnwrapper();
    const log = logHeadings();
    let offsetDeg = declinationOffsetDeg(useAppStore.getState());
    declinationOffset.set(offsetDeg);

    const endRotation = followRotation(
      (sample) => {
        log.count(sample);
        const { qx, qy, qz, qw, accuracy } = sample;
        const isFirst = latest.current === null;
        if (isFirst) setState("works");
        latest.current = unwrap(quaternionToHeading(qx, qy, qz, qw));
        if (focusedRef.current || isFirst) {
          heading.set(latest.current);
          feel(latest.current + offsetDeg);
        }
        reportAccuracy(accuracy);
      },
      undefined,
      (obstacle) => {
        latest.current = null;
        setState(obstacle);
      },
    );
    const endStoreWatch = useAppStore.subscribe(declinationOffsetDeg, (next) => {
      offsetDeg = next;
      declinationOffset.set(next);
      if (focusedRef.current && latest.current !== null) feel(latest.current + next);
    });
    return () => {
      log.stop();
      endRotation();
      endStoreWatch();
    };
  }, [isAppActive, heading, declinationOffset]);

  const readHeading = useCallback(
    () =>
      latest.current === null
        ? null
        : latest.current + declinationOffsetDeg(useAppStore.getState()),
    [],
  );
  const setFocused = useCallback(
    (next: boolean) => {
      focusedRef.current = next;
      if (next && latest.current !== null) heading.set(latest.current);
    },
    [heading],
  );
  return { state, heading, declinationOffset, readHeading, setFocused };
}

/** Added to a magnetic heading: the declination if the dial shows true north, and the trim. */
function declinationOffsetDeg(state: AppStoreState): number {
  const { northMode, activeFixture, cachedDeclination, headingTrim } = state;
  // A fixture's heading is the same on both dials.
  return (northMode === "true" || activeFixture ? cachedDeclination : 0) + headingTrim;
}
