/*
 * Checks generated schemes against known colours, their reuse by reference, and how the system's
 * own colours take the place of generated ones.
 */
import { expect, test } from "vitest";
import { completeSystemScheme, getGeneratedScheme } from "./generatedSchemes";
import { BLUE_THEME_SEED } from "./seeds";

test("a seed's scheme follows Material 3 and is generated once", () => {
  const light = getGeneratedScheme(BLUE_THEME_SEED, "light");
  expect(light.primary).toBe("#005CBD");
  expect(light.surfaceContainerLowest).toBe("#FFFFFF");
  expect(light.onSurfaceDisabled).toMatch(/^rgba\(\d+, \d+, \d+, 0\.38\)$/);
  expect(Object.values(light)).not.toContain(undefined);
  // The same object must come back, so a second call may not generate again.
  expect(getGeneratedScheme(BLUE_THEME_SEED, "light")).toBe(light);
  expect(getGeneratedScheme(BLUE_THEME_SEED, "dark").primary).not.toBe(light.primary);
});

test("the system's colours replace those generated from its light primary colour", () => {
  // Android's colours are signed numbers.
  const system = {
    light: { primary: 0xff005cbd | 0 },
    dark: { primary: 0xffffffff | 0, surface: 0xff000000 | 0 },
  };
  // For level1, 5 % of the white primary is mixed into the black surface: 255 * 0.05 = 12.75,
  // rounded to 13, is 0D.
  expect(completeSystemScheme(system, "dark")).toMatchObject({
    ...getGeneratedScheme("#005CBD", "dark"),
    primary: "#FFFFFF",
    surfaceTint: "#FFFFFF",
    surface: "#000000",
    elevation: { level1: "#0D0D0D" },
  });
});
