/*
 * Follows four taps from decimal degrees, each starting from the format that the tap before gave.
 */
import { expect, test } from "vitest";
import type { CoordFormat } from "@/geo/types";
import { nextCoordFormat } from "./nextFormat";

test.each([
  ["Great Britain", { latitude: 56.8, longitude: -5 }, ["DMS", "PLUS", "OSGB", "DD"]],
  ["elsewhere", { latitude: 47, longitude: 8 }, ["DMS", "PLUS", "DD", "DMS"]],
])("taps cycle through the coordinate formats: %s", (_, place, formats) => {
  const shown: CoordFormat[] = [];
  for (let tap = 0; tap < 4; tap++) shown.push(nextCoordFormat(place, shown.at(-1) ?? "DD"));
  expect(shown).toEqual(formats);
  // A grid choice kept from Britain resolves to DD here, so the next is DMS.
  expect(nextCoordFormat({ latitude: 47, longitude: 8 }, "OSGB")).toBe("DMS");
});
