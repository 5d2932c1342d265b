/*
 * Checks the choice of the globe with places close to the borders between regions. Exactly 35°
 * north still counts as Africa, and Dubai lies just east of the limit of 55°.
 */
import { expect, test } from "vitest";
import { getRegionEarthIcon } from "./earthIcon";

test.each([
  ["London", 51.5, -0.1, "europe"],
  ["Reykjavik", 64.1, -21.9, "europe"],
  ["Istanbul", 41, 29, "europe"],
  ["Cairo", 30, 31.2, "africa"],
  ["35° north", 35, 10, "africa"],
  ["Dubai", 25.2, 55.3, "asia"],
  ["Jakarta", -6.2, 106.8, "asia"],
  ["Sydney", -33.9, 151.2, "oceania"],
  ["New York", 40.7, -74, "americas"],
  ["no place", undefined, undefined, "americas"],
])("%s", (_, latitude, longitude, region) => {
  expect(getRegionEarthIcon(latitude, longitude)).toBe(`earth-${region}`);
});
