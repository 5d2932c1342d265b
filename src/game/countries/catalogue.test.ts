/*
 * Runs the catalogue's lookups against the bundled outlines and names, so a change to that data
 * can fail these tests just as a change to the code can. The first tests go over the whole data
 * set, then a table of places pins down which outline, if any, contains each of them. The later
 * tests use fixed positions to check which countries become candidates, and with what bearing and
 * distance. The last two cover ids and names that have no exact match.
 */
import { describe, expect, test } from "vitest";
import { allCountryCodes } from "@/rules/continents";
import {
  getCandidates,
  getCountries,
  getCountryByCode,
  getCountryName,
  getCountryTargetById,
  isInsideCountry,
} from "./catalogue";

const LANGUAGES = "ar de en es es-ES fr it ja ko pl pt ru uk".split(" ");

test("every country has an outline, a centre within it and a name in each language", () => {
  // Compares order as well as content, so the outlines must list their countries in the same order
  // as the rules do.
  expect(getCountries().map(({ code }) => code)).toEqual(allCountryCodes());
  for (const country of getCountries()) {
    const [latitude, longitude] = country.c;
    // The code is part of the compared value so that a failure names the country.
    expect([country.code, isInsideCountry(latitude, longitude, country)]).toEqual([
      country.code,
      true,
    ]);
    for (const language of LANGUAGES) {
      expect(getCountryName(country.code, language)).not.toBe(country.code);
    }
  }
});

test("no outline jumps across the date line", () => {
  for (const { r } of getCountries()) {
    for (const ring of r) {
      // Rings are flat lists of latitude and longitude in turn, so the odd indices hold the
      // longitudes.
      const lngs = ring.filter((_, i) => i % 2 === 1);
      for (const lng of lngs) expect(Math.abs(lng)).toBeLessThanOrEqual(180);
      // A ring with corners at 179 and -179 would span 358 degrees here. Land on both sides of the
      // line needs a ring for each side, because the inside test compares plain longitudes.
      expect(Math.max(...lngs) - Math.min(...lngs)).toBeLessThan(180);
    }
  }
});

/**
 * A null code means that no outline in the catalogue may contain the place.
 */
const WHERE: [place: string, latitude: number, longitude: number, code: string | null][] = [
  ["Paris", 48.86, 2.35, "FR"],
  ["Cayenne", 4.92, -52.31, null],
  ["Simferopol", 44.95, 34.1, "UA"],
  ["Kyiv", 50.45, 30.52, "UA"],
  ["Pristina", 42.66, 21.16, "RS"],
  ["Longyearbyen", 78.2, 15.6, null],
  ["Kyrenia", 35.27, 33.32, "CY"],
  ["Quneitra", 33.1, 35.8, "SY"],
  ["Hargeisa", 9.56, 44.06, "SO"],
  ["Agadir", 30.42, -9.55, "MA"],
  ["Laayoune", 27.13, -13.16, null],
  ["Moscow", 55.76, 37.62, "RU"],
  ["Anadyr, west of the date line", 64.73, 177.5, "RU"],
  ["Provideniya, east of it", 64.6, -173.5, "RU"],
  ["Fairbanks", 64.84, -147.72, "US"],
  ["Winnipeg", 49.9, -97.14, "CA"],
  ["the mid-Pacific", 0, -160, null],
];
test.each(WHERE)("%s (%f, %f) lies in %s", (_, latitude, longitude, code) => {
  const around = getCountries().filter((country) => isInsideCountry(latitude, longitude, country));
  // Comparing the full list also catches two outlines that overlap at a place.
  expect(around.map((country) => country.code)).toEqual(code === null ? [] : [code]);
});

test("the user's own country is no candidate, even a little outside of its simplified outline", () => {
  const montevideo = { latitude: -34.9, longitude: -56.19 };
  // Guards the premise: if the outline contained this point, the test would no longer cover a user
  // standing just outside of it.
  expect(isInsideCountry(montevideo.latitude, montevideo.longitude, getCountryByCode("UY")!)).toBe(
    false,
  );
  const codes = getCandidates(montevideo.latitude, montevideo.longitude).map(
    ({ country }) => country.code,
  );
  expect(codes).not.toContain("UY");
  expect(codes).toContain("BR");
});

describe("candidates from Vienna", () => {
  const VIENNA = [48.2085, 16.3721] as const;
  const codesUnder = (model: "globe" | "flat") =>
    getCandidates(...VIENNA, ["IT"], model).map(({ country }) => country.code);

  test("leave out the user's own country and excluded ones", () => {
    expect(codesUnder("globe")).toEqual(expect.arrayContaining(["DE", "FR", "RU", "NZ", "FJ"]));
    // Each code needs its own negated check, since a negated list of two would already pass with
    // one of them missing.
    expect(codesUnder("globe")).not.toEqual(expect.arrayContaining(["AT"]));
    expect(codesUnder("globe")).not.toEqual(expect.arrayContaining(["IT"]));
  });

  test("leave out countries that are both east and west under the flat rule", () => {
    expect(codesUnder("flat")).toContain("NZ");
    expect(codesUnder("flat")).not.toContain("RU");
  });

  test("have the bearing and width of the country", () => {
    const france = getCandidates(...VIENNA).find(({ country }) => country.code === "FR")!;
    expect(france.arc.centerBearing).toBeGreaterThan(245);
    expect(france.arc.centerBearing).toBeLessThan(275);
    expect(france.difficulty).toBe("easy");
    expect(france.distanceMeters / 1000).toBeGreaterThan(900);
  });
});

test("targets are found by id", () => {
  expect(getCountryTargetById("cc-JP")).toMatchObject({ name: "Japan", code: "JP" });
  // Near misses: a prefix without a code, a code in lower case, a code the catalogue lacks, a code
  // without its prefix, and no id at all.
  for (const id of ["cc-", "cc-jp", "cc-XK", "JP", "", null]) {
    expect(getCountryTargetById(id)).toBeNull();
  }
  expect(getCountryByCode("")).toBeNull();
});

test("names fall back to the language without its region, to English, to the code", () => {
  // There is no table for "de-AT", so "de" answers; "nl" has none either way and ends at English.
  const names = ["de-AT", "nl", "es-ES"].map((language) => getCountryName("DE", language));
  expect(names).toEqual(["Deutschland", "Germany", "Alemania"]);
  expect(getCountryName("XK")).toBe("XK");
});
