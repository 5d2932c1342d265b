/*
 * Binds the bundled outlines and name tables to the lookups that the game needs: by code, by
 * target id and by position. A target id is turned into a code, the code into a country, and the
 * country into a target object shaped like a pin. The search for candidates itself is passed on,
 * with the full list of countries.
 */
import { i18n } from "@/i18n";
import { countryCodeOf, countryTargetId, isCountryId } from "@/rules/guessTargets";
import type { BearingModel } from "@/rules/types";
import type { Pin } from "@/store/types";
import nameTable from "@assets/countries/names.json";
import outlines from "@assets/countries/outlines.json";
import { type CountryCandidate, getCandidatesFrom } from "./candidates";
import type { Country } from "./types";

// The screens of the game import everything about countries from this file.
export { countryTargetId, COUNTRY_ID_PREFIX, isCountryId } from "@/rules/guessTargets";
export { COUNTRY_REDRAWS_PER_DAY } from "@/rules/redraws";
export { computeCountryArc, type Corner, countryArcExtremes } from "./arc";
export {
  difficultyForHalfWidth,
  EASY_MIN_HALF_WIDTH_DEG,
  inBandCandidates,
  inBandCount,
  MEDIUM_MIN_HALF_WIDTH_DEG,
} from "./candidates";
export { drawCountry, FAME_RAMP_ROUNDS } from "./drawCountry";
export { isInsideCountry, rayEntryDistanceM } from "./inside";

/** A country as a target, at its centre. */
export interface CountryTarget extends Pick<
  Pin,
  "id" | "name" | "latitude" | "longitude" | "category" | "photoUri" | "createdAt"
> {
  isCountry: true;
  code: string;
}

/**
 * The cast goes through unknown because JSON is typed with plain arrays and numbers, not tuples or
 * a fame of 1 to 3. The compiler therefore doesn't check the shape of the data.
 */
const countries = outlines.countries as unknown as readonly Country[];
/** Country names by language and code. */
const names: Partial<Record<string, Partial<Record<string, string>>>> = nameTable;

export function getCountries(): readonly Country[] {
  return countries;
}

export function getCountryByCode(code: string | null | undefined): Country | null {
  // Null, undefined and unknown codes match no country and all end as null.
  return countries.find((country) => country.code === code) ?? null;
}

/** All countries that can be drawn at a position. */
export function getCandidates(
  latitude: number,
  longitude: number,
  excludedCodes: readonly string[] = [],
  model: BearingModel = "globe",
): CountryCandidate[] {
  return getCandidatesFrom(countries, latitude, longitude, excludedCodes, model);
}

/** Falls back to the English name, then to the code. */
export function getCountryName(code: string, language = i18n.language): string {
  // From most to least specific: "de-AT" tries "de-AT", then "de", then "en". A language without a
  // region looks up the same table twice, which does no harm.
  const tables = [names[language], names[language.split("-")[0]!], names["en"]];
  return tables.find((table) => table?.[code])?.[code] ?? code;
}

/**
 * The flag is optional, so a bare object with a country id counts as well.
 */
export const isCountryTarget = (target: { id: string; isCountry?: boolean }): boolean =>
  target.isCountry === true || isCountryId(target.id);

export function getCountryTargetById(id: string | null | undefined): CountryTarget | null {
  const country = getCountryByCode(countryCodeOf(id));
  if (!country) return null;
  const [latitude, longitude] = country.c;
  return {
    id: countryTargetId(country.code),
    // Looked up at each read, so the name follows the language. A copy made by spreading keeps the
    // name of that moment.
    get name() {
      return getCountryName(country.code);
    },
    latitude,
    longitude,
    category: "landmark",
    photoUri: null,
    createdAt: 0,
    isCountry: true,
    code: country.code,
  };
}
