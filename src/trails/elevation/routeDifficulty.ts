import type { TrailElevation, TravelMode } from "@/geo/types";
import { FT_PER_M, M_PER_MILE } from "@/geo/units";

export type RouteDifficulty = "easy" | "moderate" | "hard";

const LEVELS: readonly RouteDifficulty[] = ["easy", "moderate", "hard"];
/** Of the root of climb and length, on foot. */
const SCORES = [50, 100] as const;
/** Of the biggest climb of a ride. */
const CLIMBS_M = [80, 160] as const;
/** Wheels make the same way easier. */
const CYCLING_SHARE = 1 / 3;
/** Shorter or gentler slopes are ridden with a swing. */
const CLIMB_MIN_RUN_M = 300;
const CLIMB_MIN_GRADE = 0.03;

/** The greatest rise of a profile that goes on for long and steeply enough to be felt on a bicycle. */
function biggestClimbM({ altitudesM, spacingM, lengthM }: TrailElevation): number {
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

/** By climb and length, for a ride also by its biggest climb; null where there is nothing to rate. */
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
  const byLength = SCORES.filter((limit) => score >= limit).length;
  const climbM = isRide && profile ? biggestClimbM(profile) : 0;
  const byClimb = CLIMBS_M.filter((limit) => climbM > limit).length;
  return LEVELS[Math.max(byLength, byClimb)]!;
}
