/*
 * Parses records that lack an optional member and checks the result; v.parse throws on an invalid
 * required member, so acceptance is tested too.
 */
import * as v from "valibot";
import { expect, test } from "vitest";
import { activeCountryRoundSchema, pinSchema } from "./schemas";

test("a pin keeps a geocache whose listing has no web page", () => {
  const geocache = {
    uid: "opencaching:de:OC1",
    code: "OC1",
    source: "opencaching",
    type: "traditional",
    difficulty: 1,
    terrain: 1.5,
    size: "small",
    postedCoordsOnly: false,
  };
  const pin = { id: "a", latitude: 1, longitude: 2, geocache };
  // Only the geocache is compared, because the parsed pin also gains defaults such as `createdAt`
  // 0.
  expect(v.parse(pinSchema, pin).geocache).toEqual(geocache);
});

test("a country round without a bearing rule is one on the globe", () => {
  const round = {
    code: "FR",
    difficulty: "easy",
    drawnAt: 1,
    arcHalfWidthDeg: 20,
    arcCenterBearing: 270,
    distanceMeters: 700_000,
  };
  expect(v.parse(activeCountryRoundSchema, round).bearingModel).toBe("globe");
});
