/*
 * Turns magnetometer readings and rotation accuracy reports into three warning flags. Field
 * readings only store the strength and look for a lasting change; the other two flags are
 * evaluated when the caller reports an accuracy, so without these reports they never move. Both
 * paths meet in `update`, which keeps the current flags and tells the caller about real changes
 * only. The strength cells belong to the caller, but the watch writes them and empties them when
 * it stops.
 */
import { magnetometer, uncalibratedMagnetometer } from "@/platform/magnetometer";
import { createFieldChangeDetector, FIELD_CHANGED_DISPLAY_MS } from "./fieldChange";
import { fieldStrength, isInterference } from "./magneticField";

/** Update interval of both magnetometers. */
export const MAG_STRENGTH_INTERVAL_MS = 200;
const DEBOUNCE_MS = 2000;

export interface InterferenceFlags {
  isInterfered: boolean;
  needsCalibration: boolean;
  fieldChanged: boolean;
}

export const NO_INTERFERENCE: InterferenceFlags = {
  isInterfered: false,
  needsCalibration: false,
  fieldChanged: false,
};

interface StrengthCell {
  current: number | null;
}

interface InterferenceWatch {
  /** Call it for every rotation-vector sample: it updates `isInterfered` and `needsCalibration`. */
  reportRotationAccuracy: (accuracy: number) => void;
  stop: () => void;
}

/** True after the condition has held for DEBOUNCE_MS; false as soon as it ends. */
function createDebounce(): (holds: boolean, nowMs: number) => boolean {
  let since: number | null = null;
  return (holds, nowMs) => {
    // Keeps the time of the first true call, so repeated calls don't restart the delay. With calls
    // at 100 and 2100 ms the second returns true; a false call in between starts over.
    since = holds ? (since ?? nowMs) : null;
    return since !== null && nowMs - since >= DEBOUNCE_MS;
  };
}

/** Calls `onFlags` when a flag changes and writes the latest field strengths, in µT, into both cells. */
export function watchInterference(
  strength: StrengthCell,
  rawStrength: StrengthCell,
  onFlags: (flags: InterferenceFlags) => void,
  onMagStrength: (strengthUt: number, rawStrengthUt: number | null) => void,
): InterferenceWatch {
  let flags = NO_INTERFERENCE;
  let displayTimer: ReturnType<typeof setTimeout> | undefined;
  const interfered = createDebounce();
  const uncalibrated = createDebounce();
  const hasFieldChanged = createFieldChangeDetector();

  function update(isInterfered: boolean, needsCalibration: boolean, fieldChanged: boolean) {
    if (
      isInterfered === flags.isInterfered &&
      needsCalibration === flags.needsCalibration &&
      fieldChanged === flags.fieldChanged
    ) {
      return;
    }
    // A new object each time: NO_INTERFERENCE is shared, and a state setter notices a change by
    // identity.
    flags = { isInterfered, needsCalibration, fieldChanged };
    onFlags(flags);
  }

  function showFieldChanged(fieldChanged: boolean) {
    update(flags.isInterfered, flags.needsCalibration, fieldChanged);
  }

  magnetometer.setIntervalMs(MAG_STRENGTH_INTERVAL_MS);
  uncalibratedMagnetometer.setIntervalMs(MAG_STRENGTH_INTERVAL_MS);
  const endStrength = magnetometer.listen((field) => {
    const strengthUt = fieldStrength(field);
    // An invalid reading leaves the last strength in place and reaches neither the detector nor
    // the caller.
    if (strengthUt === null) return;
    strength.current = strengthUt;
    if (hasFieldChanged(strengthUt, performance.now())) {
      showFieldChanged(true);
      // A second change while the first is still shown restarts the display time; otherwise the
      // old timer would end it early.
      clearTimeout(displayTimer);
      displayTimer = setTimeout(showFieldChanged, FIELD_CHANGED_DISPLAY_MS, false);
    }
    onMagStrength(strengthUt, rawStrength.current);
  });
  const endRawStrength = uncalibratedMagnetometer.listen((field) => {
    // Keeps the last valid strength when a reading is invalid. It calls nobody: the value goes out
    // with the next calibrated reading.
    rawStrength.current = fieldStrength(field) ?? rawStrength.current;
  });

  return {
    reportRotationAccuracy(accuracy) {
      const now = performance.now();
      const isInterfered = interfered(isInterference(strength.current), now);
      // Both debounces run on every report, since each has to see its condition end.
      update(isInterfered, uncalibrated(accuracy <= 0, now), flags.fieldChanged);
    },
    stop() {
      endStrength();
      endRawStrength();
      // A pending timer would otherwise call `onFlags` after the end. The flags themselves aren't
      // reset here; that is left to the caller.
      clearTimeout(displayTimer);
      strength.current = rawStrength.current = null;
    },
  };
}
