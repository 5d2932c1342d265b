import { expect, test } from "vitest";
import { ORANGE_THEME_SEED, RED_THEME_SEED } from "./seeds";
import { getSwatchColors } from "./swatchColors";

test("a swatch shows the colours that the app would take, also those made or mended by rule", () => {
  expect(getSwatchColors(ORANGE_THEME_SEED, "light")).toEqual(["#e86c14", "#ffbb6f"]);
  expect(getSwatchColors(RED_THEME_SEED, "dark")).toEqual(["#ff8a80", "#562b26"]);
  expect(getSwatchColors(RED_THEME_SEED, "light")[0]).toBe("#C00100");
});
