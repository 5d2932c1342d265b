import { DEG_PER_RAD, EARTH_RADIUS_M, getDistance, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { BearingModel, GuessDifficulty } from "@/rules/types";
import { computeCountryArc, type CountryArc } from "./arc";
import { isBesideCountry, isInsideCountry } from "./inside";
import type { Country } from "./types";

export const EASY_MIN_HALF_WIDTH_DEG = 10;
export const MEDIUM_MIN_HALF_WIDTH_DEG = 3;
/** Countries near the antipode are excluded: every bearing leads there. */
const MAX_CENTRAL_ANGLE_DEG = 170;
const MAX_SEAM_DISTANCE_DEG = 170;
const MAX_HALF_WIDTH_DEG = 90;

export interface CountryCandidate {
  country: Country;
  arc: CountryArc;
  /** Distance to the country's centre. */
  distanceMeters: number;
  difficulty: GuessDifficulty;
}

/** The angle between two places as seen from the centre of the Earth. */
export function centralAngleDeg(lat1: number, lng1: number, lat2: number, lng2: number): number {
  return (getDistance(lat1, lng1, lat2, lng2) / EARTH_RADIUS_M) * DEG_PER_RAD;
}

export function difficultyForHalfWidth(halfWidthDeg: number): GuessDifficulty {
  if (halfWidthDeg >= EASY_MIN_HALF_WIDTH_DEG) return "easy";
  return halfWidthDeg >= MEDIUM_MIN_HALF_WIDTH_DEG ? "medium" : "hard";
}

/** With rhumb lines, a country at the opposite meridian lies both to the east and to the west. */
export function straddlesRhumbSeam(longitude: number, { r }: Country): boolean {
  return r.some((ring) =>
    ring.some(
      (value, i) =>
        i % 2 === 1 && Math.abs(wrapLongitude(value - longitude)) > MAX_SEAM_DISTANCE_DEG,
    ),
  );
}

/** The country as a target from a place; null if it has no clear bearing. */
export function candidateFrom(
  { latitude, longitude }: LatLng,
  country: Country,
  model: BearingModel = "globe",
): CountryCandidate | null {
  if (isInsideCountry(latitude, longitude, country)) return null;
  if (centralAngleDeg(latitude, longitude, ...country.c) > MAX_CENTRAL_ANGLE_DEG) return null;
  if (model === "flat" && straddlesRhumbSeam(longitude, country)) return null;
  const arc = computeCountryArc(latitude, longitude, country, model);
  if (arc.halfWidthDeg > MAX_HALF_WIDTH_DEG) return null;
  if (isBesideCountry(latitude, longitude, country)) return null;
  const distanceMeters = getDistance(latitude, longitude, ...country.c);
  return { country, arc, distanceMeters, difficulty: difficultyForHalfWidth(arc.halfWidthDeg) };
}

export function getCandidatesFrom(
  countries: readonly Country[],
  latitude: number,
  longitude: number,
  excludedCodes: readonly string[] = [],
  model: BearingModel = "globe",
): CountryCandidate[] {
  return countries.flatMap((country) => {
    if (excludedCodes.includes(country.code)) return [];
    return candidateFrom({ latitude, longitude }, country, model) ?? [];
  });
}

export function inBandCandidates(
  candidates: readonly CountryCandidate[],
  difficulty: GuessDifficulty,
): CountryCandidate[] {
  return candidates.filter((candidate) => candidate.difficulty === difficulty);
}

export function inBandCount(
  candidates: readonly CountryCandidate[],
  difficulty: GuessDifficulty,
): number {
  return inBandCandidates(candidates, difficulty).length;
}
