/*
 * Checks the country table through its lookups: the totals, the order of codes, and the answers
 * for unknown names and codes.
 */
import { expect, test } from "vitest";
import {
  allCountryCodes,
  codesInContinent,
  codesInSubregion,
  continentOf,
  CONTINENTS,
  subregionOf,
} from "./continents";

test("each of the 164 countries lies on one continent", () => {
  expect(allCountryCodes()).toHaveLength(164);
  // The sizes follow the order of CONTINENTS and add up to 164, so a country moved to another
  // continent fails here even though the total stays the same.
  expect(CONTINENTS.map((continent) => codesInContinent(continent).length)).toEqual([
    16, 12, 38, 49, 43, 6,
  ]);
});

test("the countries of a subregion; none for an unknown one", () => {
  expect(codesInSubregion("centralAsia")).toEqual(["KG", "TJ", "TM", "UZ"]);
  // The cast gets a name past the compiler that the table does not have.
  expect(codesInSubregion("atlantis" as "caribbean")).toEqual([]);
});

test.each([
  ["FR", "europe", "westernEurope"],
  ["TR", "asia", "westernAsia"],
  ["MX", "northAmerica", "centralAmerica"],
  ["XK", null, null],
])("%s lies in %s, %s", (code, continent, subregion) => {
  expect([continentOf(code), subregionOf(code)]).toEqual([continent, subregion]);
});
