import type { GuessDifficulty } from "@/rules/types";
import type { CountryCandidate } from "./candidates";

/** In the first rounds only the best-known countries are drawn. */
export const FAME_RAMP_ROUNDS = 3;

/** Weights for fame 1, 2 and 3. */
const WEIGHTS: Record<GuessDifficulty, readonly [number, number, number]> = {
  easy: [6, 2, 1],
  medium: [3, 2, 1],
  hard: [1, 1, 1],
};

/** A random candidate, weighted by fame; null without any. */
export function drawCountry(
  candidates: readonly CountryCandidate[],
  difficulty: GuessDifficulty,
  completedRounds: number,
  random: () => number = Math.random,
): CountryCandidate | null {
  const famous =
    completedRounds < FAME_RAMP_ROUNDS
      ? candidates.filter(({ country }) => country.fame === 1)
      : [];
  const drawn = famous.length > 0 ? famous : candidates;
  const weightOf = ({ country }: CountryCandidate) => WEIGHTS[difficulty][country.fame - 1]!;
  let left = random() * drawn.reduce((sum, candidate) => sum + weightOf(candidate), 0);
  for (const candidate of drawn) {
    left -= weightOf(candidate);
    if (left <= 0) return candidate;
  }
  return drawn.at(-1) ?? null;
}
