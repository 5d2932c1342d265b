import { distanceBetween, EARTH_RADIUS_M, RAD_PER_DEG, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { BearingModel, GuessDifficulty } from "@/rules/types";
import { computeCountryArc, type CountryArc } from "./arc";
import { isBesideCountry, isInsideCountry } from "./inside";
import type { Country } from "./types";

const EASY_MIN_HALF_WIDTH_DEG = 10;
const MEDIUM_MIN_HALF_WIDTH_DEG = 3;
/** Countries near the antipode are excluded: every bearing leads there. */
const FARTHEST_DEG = 170;
const FARTHEST_M = FARTHEST_DEG * RAD_PER_DEG * EARTH_RADIUS_M;
const WIDEST_HALF_DEG = 90;

export interface CountryCandidate {
  country: Country;
  arc: CountryArc;
  /** To the country's middle. */
  distanceMeters: number;
  difficulty: GuessDifficulty;
}

export function difficultyForHalfWidth(halfWidthDeg: number): GuessDifficulty {
  if (halfWidthDeg >= EASY_MIN_HALF_WIDTH_DEG) return "easy";
  return halfWidthDeg >= MEDIUM_MIN_HALF_WIDTH_DEG ? "medium" : "hard";
}

/** With rhumb lines, a country at the opposite meridian lies both to the east and to the west. */
function straddlesRhumbSeam(longitude: number, { r }: Country): boolean {
  return r.some((ring) =>
    ring.some(
      (value, i) => i % 2 === 1 && Math.abs(wrapLongitude(value - longitude)) > FARTHEST_DEG,
    ),
  );
}

/** The country as a target from a place; null if it has no clear bearing. */
export function candidateFrom(
  from: LatLng,
  country: Country,
  model: BearingModel = "globe",
): CountryCandidate | null {
  if (isInsideCountry(from, country)) return null;
  const [latitude, longitude] = country.c;
  const distanceMeters = distanceBetween(from, { latitude, longitude });
  if (distanceMeters > FARTHEST_M) return null;
  if (model === "flat" && straddlesRhumbSeam(from.longitude, country)) return null;
  const arc = computeCountryArc(from, country, model);
  if (arc.halfWidthDeg > WIDEST_HALF_DEG || isBesideCountry(from, country)) return null;
  return { country, arc, distanceMeters, difficulty: difficultyForHalfWidth(arc.halfWidthDeg) };
}

export function getCandidatesFrom(
  countries: readonly Country[],
  from: LatLng,
  excludedCodes: readonly string[] = [],
  model: BearingModel = "globe",
): CountryCandidate[] {
  return countries.flatMap((country) => {
    if (excludedCodes.includes(country.code)) return [];
    return candidateFrom(from, country, model) ?? [];
  });
}
