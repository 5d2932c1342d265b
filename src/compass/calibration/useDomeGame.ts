import { useEffect, useState } from "react";
import { type SharedValue, useSharedValue } from "react-native-reanimated";
import { followRotation } from "@/sensors/followRotation";
import { useMagneticInterference } from "@/sensors/useMagneticInterference";
import { hapticTargetDotAlign } from "@/theme/haptics";
import { CELL_COUNT, cellAt, isSlow, type Pointing, pointingOf } from "./domeGeometry";
import { type Accuracy, judge, shownAccuracy, type Verdict } from "./verdict";

const INTERVAL_MS = 33;
/** Field strengths that allow a calibration: also with a weak magnet in the phone's case. */
const MIN_FIELD_UT = 15;
const MAX_FIELD_UT = 100;
/** Samples in between are skipped: another subscriber may have requested a higher rate. */
const MIN_STEP_MS = 25;

interface DomeGame {
  lit: ReadonlySet<number>;
  /** The dot that was lit last. */
  latest: number | null;
  accuracy: Accuracy;
  verdict: Verdict;
  /** Current orientation of the phone; null before the first sample. */
  pointing: SharedValue<Pointing | null>;
}

/** Lights the dot of each orientation in which the phone has been. Calls `onMissing` without a sensor. */
export function useDomeGame(onMissing: () => void): DomeGame {
  const pointing = useSharedValue<Pointing | null>(null);
  const [{ lit, latest }, setLit] = useState<Pick<DomeGame, "lit" | "latest">>({
    lit: new Set(),
    latest: null,
  });
  const [reported, setReported] = useState<Accuracy>(0);
  const isNearMetal = useMagneticInterference(true, MIN_FIELD_UT, MAX_FIELD_UT);

  useEffect(() => {
    const found = new Set<number>();
    let before: Pointing | null = null;
    let beforeMs = 0;

    function light(now: Pointing) {
      const cell = cellAt(now);
      if (cell === null || found.has(cell)) return;
      found.add(cell);
      setLit({ lit: new Set(found), latest: cell });
      hapticTargetDotAlign();
    }
    return followRotation(
      ({ qx, qy, qz, qw, accuracy, isAccuracyAssumed }) => {
        setReported(isAccuracyAssumed ? null : accuracy);
        const now = pointingOf(qx, qy, qz, qw);
        pointing.set(now);
        const nowMs = performance.now();
        if (nowMs - beforeMs < MIN_STEP_MS) return;
        if (!before || isSlow(before, now)) light(now);
        before = now;
        beforeMs = nowMs;
      },
      { tag: "calibration", intervalMs: INTERVAL_MS },
      onMissing,
    );
  }, [pointing, onMissing]);

  const accuracy = shownAccuracy(reported, isNearMetal);
  const verdict = judge(lit.size === CELL_COUNT, accuracy, isNearMetal);
  return { lit, latest, accuracy, verdict, pointing };
}
