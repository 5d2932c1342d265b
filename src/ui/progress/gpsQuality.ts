/**
 * Grades an accuracy in metres, smaller being better; 30 still gives "fair" and 10 "good".
 */
type GpsQuality = "none" | "poor" | "fair" | "good";

const FAIR_M = 30;
const GOOD_M = 10;

export function gpsQuality(accuracyM: number | null): GpsQuality {
  if (accuracyM === null) return "none";
  if (accuracyM > FAIR_M) return "poor";
  return accuracyM > GOOD_M ? "fair" : "good";
}
