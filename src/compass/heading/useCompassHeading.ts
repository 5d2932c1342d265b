import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { type SharedValue, useSharedValue } from "react-native-reanimated";
import { isPerfLogEnabled } from "@/platform/perfLog";
import { followRotation, type RotationObstacle } from "@/sensors/followRotation";
import { createUnwrapper, quaternionToHeading } from "@/sensors/heading";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { logHeadings } from "./logHeadings";

type CompassState = "starting" | "works" | RotationObstacle;

interface CompassHeading {
  state: CompassState;
  /** As the dial is drawn; see `Dial`. */
  heading: SharedValue<number>;
  /** The same for event handlers; null while there is none. */
  readHeading: () => number | null;
  /** Stops and starts the dial as its tab is hidden and shown. */
  look: (isSeen: boolean) => void;
}

/**
 * Follows the phone while the app is in the foreground. Each sample reaches the dial as it comes:
 * the sensor's own filter is the only one.
 */
export function useCompassHeading(
  isAppActive: boolean,
  onAccuracy: (accuracy: number) => void,
  onTurn: (headingDeg: number) => void,
): CompassHeading {
  const heading = useSharedValue(0);
  const latest = useRef<number | null>(null);
  const isSeen = useRef(false);
  const [state, setState] = useState<CompassState>("starting");
  const reportAccuracy = useEffectEvent(onAccuracy);
  const feel = useEffectEvent(onTurn);

  useEffect(() => {
    if (!isAppActive) return;
    const unwrap = createUnwrapper();
    const log = isPerfLogEnabled() ? logHeadings() : null;
    let sensorDeg: number | null = null;
    let offsetDeg = northOffsetDeg(useAppStore.getState());

    function show() {
      if (sensorDeg === null) return;
      const isFirst = latest.current === null;
      latest.current = sensorDeg + offsetDeg;
      if (!isSeen.current && !isFirst) return;
      heading.set(latest.current);
      feel(latest.current);
    }
    const endRotation = followRotation(
      ({ qx, qy, qz, qw, accuracy }) => {
        log?.count();
        if (sensorDeg === null) setState("works");
        sensorDeg = unwrap(quaternionToHeading(qx, qy, qz, qw));
        show();
        reportAccuracy(accuracy);
      },
      undefined,
      (obstacle) => {
        sensorDeg = latest.current = null;
        setState(obstacle);
      },
    );
    const endStoreWatch = useAppStore.subscribe(northOffsetDeg, (next) => {
      offsetDeg = next;
      show();
    });
    return () => {
      log?.stop();
      endRotation();
      endStoreWatch();
    };
  }, [isAppActive, heading]);

  const readHeading = useCallback(() => latest.current, []);
  const look = useCallback(
    (next: boolean) => {
      isSeen.current = next;
      if (next && latest.current !== null) heading.set(latest.current);
    },
    [heading],
  );
  return { state, heading, readHeading, look };
}

type North = Pick<StateFields, "northMode" | "cachedDeclination" | "headingTrim">;

/** What the dial adds to a magnetic heading: the declination, if it shows true north, and the trim. */
function northOffsetDeg({ northMode, cachedDeclination, headingTrim }: North): number {
  return (northMode === "true" ? cachedDeclination : 0) + headingTrim;
}
