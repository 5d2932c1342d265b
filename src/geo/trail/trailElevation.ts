import type { LatLng, TrailElevation } from "@/geo/types";
import { buildPathIndex, pointAtDistance, trailLengthM, walkedHopM } from "./trailPath";

export const ELEVATION_SAMPLE_MIN_SPACING_M = 30;
/** Limits the number of requests for one trail. */
export const ELEVATION_MAX_SAMPLES = 200;
export const ELEVATION_MAX_MISSING_RATIO = 0.2;
const LENGTH_TOLERANCE_M = 1;

/** The points of a trail whose altitude is looked up. */
interface TrailSamplePlan {
  samples: LatLng[];
  /** Distance of each sample from the start of the trail. */
  distancesM: number[];
  spacingM: number;
  lengthM: number;
}

export function sampleTrail(points: readonly LatLng[]): TrailSamplePlan {
  const pathIndex = buildPathIndex(points, walkedHopM);
  const lengthM = pathIndex.totalM;
  if (points.length === 0 || !Number.isFinite(lengthM)) {
    return { samples: [], distancesM: [], spacingM: 0, lengthM: 0 };
  }
  const spacingM = Math.max(ELEVATION_SAMPLE_MIN_SPACING_M, lengthM / (ELEVATION_MAX_SAMPLES - 1));
  const distancesM = [0];
  // Multiples instead of a running sum, whose rounding errors could add a sample.
  for (let i = 1; i * spacingM < lengthM - spacingM / 2; i++) distancesM.push(i * spacingM);
  distancesM.push(lengthM);
  const samples = distancesM.map((distanceM) => pointAtDistance(points, pathIndex, distanceM)!);
  return { samples, distancesM, spacingM, lengthM };
}

/** Fills gaps in the altitudes; marks the profile unavailable if too many are missing. */
export function finalizeTrailElevation(
  altitudesM: readonly (number | null)[],
  { distancesM, spacingM, lengthM }: TrailSamplePlan,
  provider: string,
  fetchedAt: number,
): TrailElevation {
  const profile = { spacingM, lengthM, provider, fetchedAt };
  const missing = altitudesM.filter((altitude) => !isKnown(altitude)).length;
  if (altitudesM.length === 0 || missing / altitudesM.length > ELEVATION_MAX_MISSING_RATIO) {
    return { ...profile, altitudesM: [], unavailable: true };
  }
  return { ...profile, altitudesM: fillGaps(altitudesM, distancesM) };
}

function isKnown(altitude: number | null | undefined): altitude is number {
  return Number.isFinite(altitude);
}

/** Interpolates between known altitudes; before the first and after the last one it repeats them. */
function fillGaps(altitudesM: readonly (number | null)[], distancesM: readonly number[]): number[] {
  const known = altitudesM.flatMap((altitudeM, i) =>
    isKnown(altitudeM) ? [{ i, altitudeM, distanceM: distancesM[i]! }] : [],
  );
  return altitudesM.map((altitudeM, i) => {
    if (isKnown(altitudeM)) return altitudeM;
    const next = known.findIndex((sample) => sample.i > i);
    const after = known[next] ?? known.at(-1)!;
    const before = known[next - 1] ?? after;
    const spanM = after.distanceM - before.distanceM;
    const fraction = spanM > 0 ? (distancesM[i]! - before.distanceM) / spanM : 0;
    return before.altitudeM + (after.altitudeM - before.altitudeM) * fraction;
  });
}

/** Also true for an unavailable profile: another lookup of the same points would fail again. */
export function isTrailElevationCurrent(
  elevation: TrailElevation | null | undefined,
  points: readonly LatLng[],
): boolean {
  if (!elevation) return false;
  if (!(Math.abs(trailLengthM(points) - elevation.lengthM) <= LENGTH_TOLERANCE_M)) return false;
  return elevation.unavailable === true || elevation.altitudesM.length >= 2;
}

interface ElevationCandidate<P extends LatLng> {
  points: P[];
  elevationPending?: true;
  elevation?: TrailElevation;
}

/** Pin id of the next trail without a profile. */
export function nextPendingTrailElevation<P extends LatLng>(
  trails: Readonly<Record<string, ElevationCandidate<P>>>,
  skippedPinId: string | null,
  attempted: ReadonlySet<readonly P[]>,
): string | null {
  const found = Object.entries(trails).find(
    ([pinId, trail]) =>
      trail.elevationPending &&
      pinId !== skippedPinId &&
      // Stored points are parsed when they are first read, so only those of pending trails are.
      !attempted.has(trail.points) &&
      !isTrailElevationCurrent(trail.elevation, trail.points),
  );
  return found?.[0] ?? null;
}
