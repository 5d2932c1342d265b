import { FT_PER_M, M_PER_MILE } from "@/geo/units";

export type RouteDifficulty = "easy" | "moderate" | "hard";

const HARD_SCORE = 100;
const MODERATE_SCORE = 50;

/** Of a walk, by its climb and length; null where there is nothing to rate. */
export function routeDifficulty(gainM: number, lengthM: number): RouteDifficulty | null {
  if (!(lengthM > 0) || !(gainM >= 0)) return null;
  const score = Math.sqrt(gainM * FT_PER_M * 2 * (lengthM / M_PER_MILE));
  if (score >= HARD_SCORE) return "hard";
  return score >= MODERATE_SCORE ? "moderate" : "easy";
}
