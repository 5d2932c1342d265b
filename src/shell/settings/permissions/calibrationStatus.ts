import type { TextKey } from "@/i18n";

interface CalibrationStatus {
  subtitle: TextKey;
  status: "good" | "poor" | null;
}

/** Disturbance counts for more than an accuracy that the phone still believes in. */
export function calibrationStatus(
  accuracy: number | null,
  isInterfered: boolean,
): CalibrationStatus {
  if (isInterfered) return { subtitle: "settings.calibrateStatusInterference", status: "poor" };
  if (accuracy === null) return { subtitle: "settings.calibrateStatusChecking", status: null };
  return accuracy >= 2
    ? { subtitle: "settings.calibrateStatusGood", status: "good" }
    : { subtitle: "settings.calibrateStatusPoor", status: "poor" };
}
