/*
 * Runs watchInterference for a component and joins its flags with simulated ones for display.
 * Flags go into state and cause a render, while strengths go into refs that the watch writes
 * directly. The watch lives in an effect and exists only while the hook is enabled and no fixture
 * is active. Rotation accuracy comes from outside: the caller passes it to the returned function,
 * which forwards it to the current watch.
 */
import { useCallback, useEffect, useEffectEvent, useRef, useState, type RefObject } from "react";
import { useAppStore } from "@/store/appStore";
import { NO_INTERFERENCE, watchInterference, type InterferenceFlags } from "./interferenceWatch";

/** Opacity of a dial while `showInterference` or `showNeedsCalibration` holds. */
export const INTERFERENCE_DIM_OPACITY = 0.35;

interface InterferenceOptions {
  enabled: boolean;
  /** Simulate a state, for development. */
  devForce?: boolean;
  devForceNeedsCalibration?: boolean;
  devForceFieldChanged?: boolean;
  /** Called for every sample, with strengths in µT. */
  onMagStrength?: (strengthUt: number, rawStrengthUt: number | null) => void;
}

/**
 * The inherited flags are the measured ones; the `show` fields are also true when a simulation
 * forces them.
 */
export interface CompassInterferenceState extends InterferenceFlags {
  showInterference: boolean;
  showNeedsCalibration: boolean;
  showFieldChanged: boolean;
  /** In µT. A ref, so that new values cause no render. */
  magStrengthRef: RefObject<number | null>;
  rawMagStrengthRef: RefObject<number | null>;
  /** Call it with the accuracy of every rotation-vector sample. */
  reportRotationAccuracy: (accuracy: number) => void;
}

export function useCompassInterference({
  enabled,
  devForce = false,
  devForceNeedsCalibration = false,
  devForceFieldChanged = false,
  onMagStrength,
}: InterferenceOptions): CompassInterferenceState {
  const [flags, setFlags] = useState(NO_INTERFERENCE);
  const magStrengthRef = useRef<number | null>(null);
  const rawMagStrengthRef = useRef<number | null>(null);
  const report = useRef<((accuracy: number) => void) | null>(null);
  // Calls the latest `onMagStrength` without being a dependency of the effect, so a new callback
  // doesn't restart the watch and its delays.
  const reportStrength = useEffectEvent((strengthUt: number, rawStrengthUt: number | null) =>
    onMagStrength?.(strengthUt, rawStrengthUt),
  );

  const isReal = useAppStore((state) => state.activeFixture === null);
  const isWatched = enabled && isReal;
  useEffect(() => {
    if (!isWatched) return;
    const watch = watchInterference(magStrengthRef, rawMagStrengthRef, setFlags, reportStrength);
    report.current = watch.reportRotationAccuracy;
    return () => {
      // Detached first, so that no later report reaches a stopped watch. The flags need a reset of
      // their own because `stop` reports none.
      report.current = null;
      watch.stop();
      setFlags(NO_INTERFERENCE);
    };
  }, [isWatched]);

  // Keeps its identity across renders and does nothing while there is no watch.
  const reportRotationAccuracy = useCallback((accuracy: number) => report.current?.(accuracy), []);

  return {
    ...flags,
    showInterference: flags.isInterfered || devForce,
    showNeedsCalibration: flags.needsCalibration || devForceNeedsCalibration,
    showFieldChanged: flags.fieldChanged || devForceFieldChanged,
    magStrengthRef,
    rawMagStrengthRef,
    reportRotationAccuracy,
  };
}
