import type { TrailElevation } from "@/geo/types";

const cache = new WeakMap<TrailElevation, number[]>();

/** Distance of a sample along the trail. The last sample lies at its end, not at a full interval. */
const positionM = ({ spacingM, lengthM, altitudesM }: TrailElevation, i: number) =>
  i === altitudesM.length - 1 ? lengthM : i * spacingM;

/**
 * Tangents at the samples for monotone cubic interpolation (Steffen, 1990). The curve has no peaks
 * or dips between the samples.
 */
function terrainTangents(profile: TrailElevation): number[] {
  const cached = cache.get(profile);
  if (cached) return cached;
  const { altitudesM } = profile;
  const runs = altitudesM.slice(1).map((_, i) => positionM(profile, i + 1) - positionM(profile, i));
  const secants = runs.map((runM, i) =>
    runM > 0 ? (altitudesM[i + 1]! - altitudesM[i]!) / runM : 0,
  );
  const inner = secants.slice(1).map((right, i) => {
    const left = secants[i]!;
    const [leftM, rightM] = [runs[i]!, runs[i + 1]!];
    const bothM = leftM + rightM;
    const mean = bothM > 0 ? (left * rightM + right * leftM) / bothM : 0;
    const limit = Math.min(Math.abs(left), Math.abs(right), Math.abs(mean) / 2);
    return (Math.sign(left) + Math.sign(right)) * limit;
  });
  const outer = (secant: number, nextTangent: number | undefined) =>
    nextTangent === undefined ? secant : (3 * secant - nextTangent) / 2;
  const all = [outer(secants[0]!, inner[0]), ...inner, outer(secants.at(-1)!, inner.at(-1))];
  cache.set(profile, all);
  return all;
}

/** The profile needs at least two altitudes. */
export function altitudeAtDistance(profile: TrailElevation, distanceM: number): number {
  const { altitudesM, spacingM, lengthM } = profile;
  if (distanceM <= 0 || spacingM <= 0) return altitudesM[0]!;
  if (distanceM >= lengthM) return altitudesM.at(-1)!;
  const k = Math.min(Math.floor(distanceM / spacingM), altitudesM.length - 2);
  const startM = positionM(profile, k);
  const runM = positionM(profile, k + 1) - startM;
  if (runM <= 0) return altitudesM[k]!;
  const s = (distanceM - startM) / runM;
  const [s2, s3] = [s * s, s * s * s];
  const tangents = terrainTangents(profile);
  return (
    (2 * s3 - 3 * s2 + 1) * altitudesM[k]! +
    (s3 - 2 * s2 + s) * runM * tangents[k]! +
    (-2 * s3 + 3 * s2) * altitudesM[k + 1]! +
    (s3 - s2) * runM * tangents[k + 1]!
  );
}
