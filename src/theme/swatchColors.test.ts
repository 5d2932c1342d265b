/*
 * Checks both sources of a swatch's colours against fixed hex values.
 */
import { expect, test } from "vitest";
import { ORANGE_THEME_SEED, RED_THEME_SEED } from "./seeds";
import { getSwatchColors } from "./swatchColors";

test("a swatch has the colours of the composed palette, generated or repaired", () => {
  expect(getSwatchColors(ORANGE_THEME_SEED, "light")).toEqual(["#e86c14", "#ffbb6f"]);
  expect(getSwatchColors(RED_THEME_SEED, "dark")).toEqual(["#ff8a80", "#562b26"]);
  // Red has no light palette made by hand, so this one is generated.
  expect(getSwatchColors(RED_THEME_SEED, "light")[0]).toBe("#C00100");
});
