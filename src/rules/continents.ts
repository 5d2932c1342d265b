/** In display order. */
export const CONTINENTS = [
  "northAmerica",
  "southAmerica",
  "europe",
  "africa",
  "asia",
  "oceania",
] as const;
export type Continent = (typeof CONTINENTS)[number];

/** The country codes of each region of the United Nations. */
const SUBREGIONS = {
  northernAmerica: "CA GL US",
  centralAmerica: "BZ CR GT HN MX NI PA SV",
  caribbean: "BS DO HT JM TT",
  southAmerica: "AR BO BR CL CO EC GY PE PY SR UY VE",
  northernEurope: "DK EE FI GB IE IS LT LV NO SE",
  westernEurope: "AT BE CH DE FR LU NL",
  easternEurope: "BG BY CZ HU MD PL RO RU SK UA",
  southernEurope: "AL BA ES GR HR IT ME MK PT RS SI",
  northernAfrica: "DZ EG LY MA SD TN",
  westernAfrica: "BF BJ CI GH GM GN GW LR ML MR NE NG SL SN TG",
  middleAfrica: "AO CD CF CG CM GA GQ TD",
  easternAfrica: "BI DJ ER ET KE MG MW MZ RW SO SS TZ UG ZM ZW",
  southernAfrica: "BW LS NA SZ ZA",
  westernAsia: "AE AM AZ CY GE IQ JO KW LB OM QA SA SY TR YE",
  centralAsia: "KG TJ TM UZ",
  southernAsia: "AF BD BT IN IR LK NP PK",
  easternAsia: "CN JP KP KR MN TW",
  southeasternAsia: "BN ID KH LA MM MY PH TH TL VN",
  australiaAndNewZealand: "AU NZ",
  melanesia: "FJ PG SB VU",
} as const;
type Subregion = keyof typeof SUBREGIONS;

/**
 * The Record type makes the compiler demand a continent for each subregion, so a new one cannot be
 * added to the table alone.
 */
const CONTINENT_OF: Record<Subregion, Continent> = {
  northernAmerica: "northAmerica",
  centralAmerica: "northAmerica",
  caribbean: "northAmerica",
  southAmerica: "southAmerica",
  northernEurope: "europe",
  westernEurope: "europe",
  easternEurope: "europe",
  southernEurope: "europe",
  northernAfrica: "africa",
  westernAfrica: "africa",
  middleAfrica: "africa",
  easternAfrica: "africa",
  southernAfrica: "africa",
  westernAsia: "asia",
  centralAsia: "asia",
  southernAsia: "asia",
  easternAsia: "asia",
  southeasternAsia: "asia",
  australiaAndNewZealand: "oceania",
  melanesia: "oceania",
};

/**
 * The table turned round, from code to subregion, built once when the module loads. A Map keeps
 * the order of insertion, so sorting the pairs here is what makes the lists of codes below
 * alphabetical. A code listed under two subregions would still have a single entry.
 */
const subregionByCode = new Map<string, Subregion>(
  (Object.keys(SUBREGIONS) as Subregion[])
    .flatMap((subregion) =>
      SUBREGIONS[subregion].split(" ").map((code) => [code, subregion] as const),
    )
    .sort(([a], [b]) => (a < b ? -1 : 1)),
);

/**
 * Codes must be in upper case, as in the table: "FR" gives "westernEurope", "fr" gives null.
 */
export function subregionOf(code: string): Subregion | null {
  return subregionByCode.get(code) ?? null;
}

export function continentOf(code: string): Continent | null {
  const subregion = subregionOf(code);
  // Null passes through for an unknown code. No subregion has an empty name, so nothing else stops
  // here.
  return subregion && CONTINENT_OF[subregion];
}

/** In alphabetical order. */
export function allCountryCodes(): string[] {
  // A new array for each call, so a caller may sort or change it without touching the map.
  return [...subregionByCode.keys()];
}

export function codesInSubregion(subregion: Subregion): string[] {
  // Filtering the sorted codes, rather than splitting the table's text, gives an empty list for an
  // unknown name.
  return allCountryCodes().filter((code) => subregionOf(code) === subregion);
}

export function codesInContinent(continent: Continent): string[] {
  // Codes of several subregions come out merged in one order: "oceania" gives AU, FJ, NZ, PG, SB,
  // VU.
  return allCountryCodes().filter((code) => continentOf(code) === continent);
}
