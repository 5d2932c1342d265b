/*
 * Maps the compass accuracy and the interference flag to the subtitle and glyph of the calibration
 * row.
 */
import type { TextKey } from "@/i18n";

interface CalibrationStatus {
  subtitle: TextKey;
  status: "good" | "poor" | null;
}

/** Interference takes precedence over the accuracy that the sensor reports. */
export function calibrationStatus(
  accuracy: number | null,
  isInterfered: boolean,
): CalibrationStatus {
  // Even an accuracy of 3 gives "poor" here.
  if (isInterfered) return { subtitle: "settings.calibrateStatusInterference", status: "poor" };
  if (accuracy === null) return { subtitle: "settings.calibrateStatusChecking", status: null };
  // Without interference, 2 and 3 are good, while 1 and 0 are poor.
  return accuracy >= 2
    ? { subtitle: "settings.calibrateStatusGood", status: "good" }
    : { subtitle: "settings.calibrateStatusPoor", status: "poor" };
}
