import type { TrailElevation, TravelMode } from "@/geo/types";
import { FT_PER_M, M_PER_MILE } from "@/geo/units";

export type RouteDifficulty = "easy" | "moderate" | "hard";

const LEVELS: readonly RouteDifficulty[] = ["easy", "moderate", "hard"];
/** Scores from which a route is moderate and hard; see `routeDifficulty`. */
const SCORES = [50, 100] as const;
/** Biggest climbs above which a ride is moderate and hard. */
const CLIMBS_M = [80, 160] as const;
/** Effort of cycling a route, as a share of walking it. */
const CYCLING_SHARE = 1 / 3;
/** Shorter or gentler slopes don't count as a climb. */
const CLIMB_MIN_RUN_M = 300;
const CLIMB_MIN_GRADE = 0.03;

/** The largest rise between two samples that is long and steep enough to count as a climb. */
export function biggestClimbM({ altitudesM, spacingM, lengthM }: TrailElevation): number {
  if (!(spacingM > 0)) return 0;
  const positionM = (i: number) => Math.min(i * spacingM, lengthM);
  let biggestM = 0;
  altitudesM.forEach((top, j) => {
    for (let i = 0; i < j; i++) {
      const riseM = top - altitudesM[i]!;
      const runM = positionM(j) - positionM(i);
      if (riseM > biggestM && runM >= CLIMB_MIN_RUN_M && riseM / runM >= CLIMB_MIN_GRADE) {
        biggestM = riseM;
      }
    }
  });
  return biggestM;
}

/**
 * Rates a route by the square root of its total climb times its length, and a ride also by its biggest
 * climb. Null for driving and for a route without length.
 */
export function routeDifficulty(
  mode: TravelMode,
  gainM: number,
  lengthM: number,
  profile?: TrailElevation | null,
): RouteDifficulty | null {
  if (mode === "driving" || !(lengthM > 0) || !(gainM >= 0)) return null;
  const isRide = mode === "cycling";
  const effort = gainM * FT_PER_M * 2 * (lengthM / M_PER_MILE) * (isRide ? CYCLING_SHARE : 1);
  const score = Math.sqrt(effort);
  const byEffort = SCORES.filter((limit) => score >= limit).length;
  const climbM = isRide && profile ? biggestClimbM(profile) : 0;
  const byClimb = CLIMBS_M.filter((limit) => climbM > limit).length;
  return LEVELS[Math.max(byEffort, byClimb)]!;
}
