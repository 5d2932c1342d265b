import { i18n } from "@/i18n";
import type { LatLng } from "@/geo/types";
import { countryCodeOf, countryTargetId } from "@/rules/guessTargets";
import type { BearingModel } from "@/rules/types";
import type { Pin } from "@/store/types";
import { type CountryCandidate, getCandidatesFrom } from "./candidates";
import type { Country } from "./types";

/** A country as a target, at its centre. */
export interface CountryTarget extends Pick<
  Pin,
  "id" | "name" | "latitude" | "longitude" | "category" | "photoUri" | "createdAt"
> {
  isCountry: true;
  code: string;
}

let countries: readonly Country[] = [];
/** Country names by language and code. */
let names: Partial<Record<string, Partial<Record<string, string>>>> = {};

/** Must complete before the other functions are called; the game's routes see to it. */
export async function loadCountries(): Promise<void> {
  const [outlines, nameTable] = await Promise.all([
    import("@assets/countries/outlines.json"),
    import("@assets/countries/names.json"),
  ]);
  countries = outlines.default.countries as unknown as readonly Country[];
  names = nameTable.default;
}

export function getCountries(): readonly Country[] {
  return countries;
}

export function getCountryByCode(code: string | null | undefined): Country | null {
  return countries.find((country) => country.code === code) ?? null;
}

/** All countries that can be drawn at a position. */
export function getCandidates(
  from: LatLng,
  excludedCodes: readonly string[] = [],
  model: BearingModel = "globe",
): CountryCandidate[] {
  return getCandidatesFrom(countries, from.latitude, from.longitude, excludedCodes, model);
}

/** English if a language has no name for it, else the code. */
export function getCountryName(code: string, language = i18n.language): string {
  const tables = [names[language], names[language.split("-")[0]!], names["en"]];
  return tables.find((table) => table?.[code])?.[code] ?? code;
}

export function getCountryTargetById(id: string | null | undefined): CountryTarget | null {
  const country = getCountryByCode(countryCodeOf(id));
  if (!country) return null;
  const [latitude, longitude] = country.c;
  return {
    id: countryTargetId(country.code),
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
