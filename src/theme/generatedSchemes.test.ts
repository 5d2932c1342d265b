import { expect, test } from "vitest";
import { getGeneratedScheme } from "./generatedSchemes";
import { BLUE_THEME_SEED } from "./seeds";

test("a seed's scheme follows Material 3 and is generated once", () => {
  const light = getGeneratedScheme(BLUE_THEME_SEED, "light");
  expect(light.primary).toBe("#005CBD");
  expect(light.surfaceContainerLowest).toBe("#FFFFFF");
  expect(light.onSurfaceDisabled).toMatch(/^rgba\(\d+, \d+, \d+, 0\.38\)$/);
  expect(Object.values(light)).not.toContain(undefined);
  expect(getGeneratedScheme(BLUE_THEME_SEED, "light")).toBe(light);
  expect(getGeneratedScheme(BLUE_THEME_SEED, "dark").primary).not.toBe(light.primary);
});
