/*
 * Runs the palette transforms over the real palettes and pins exact results, so a changed palette
 * colour or threshold can fail here. Identity counts as much as colour: `toBe` on objects checks
 * that no copy was made.
 */
import { expect, test } from "vitest";
import { colorDifference, contrastRatio } from "./colorMath";
import * as bold from "./palettes/bold";
import * as dark from "./palettes/dark";
import * as light from "./palettes/light";
import { getNightPalette } from "./palettes/night";
import { ensureSecondaryContrast, frostedTint, resolveBrandColors, toAmoled } from "./transforms";

/**
 * Keyed by export name; a palette not listed must pass without a repair.
 */
const REPAIRED = {
  ORANGE_LIGHT: "#ffbb6f",
  GREEN_LIGHT: "#aad5a6",
  BROWN_LIGHT: "#e8bfad",
  CYAN_LIGHT: "#9bcfd9",
} as Record<string, string>;

test("four light palettes get a stronger container; every other comes back as the same record", () => {
  for (const [name, palette] of Object.entries({ ...light, ...dark, ...bold })) {
    const repaired = ensureSecondaryContrast(palette);
    if (name in REPAIRED) expect(repaired.secondaryContainer, name).toBe(REPAIRED[name]);
    else expect(repaired, name).toBe(palette);
    if (palette.dark) {
      const black = toAmoled(palette);
      // The AMOLED surfaces are new, so the contrast is measured again, now against #121212.
      expect(ensureSecondaryContrast(black), name).toBe(black);
    }
  }
  expect(ensureSecondaryContrast(getNightPalette()).secondaryOutline).toBe("#a01818");
});

test("brand colours differ clearly from each other", () => {
  expect(resolveBrandColors(bold.YELLOW_DARK)).toEqual({
    trailStart: "#c8b450",
    trailEnd: "#ffb4ab",
  });
  expect(resolveBrandColors(light.BW_LIGHT).trailStart).toBe("#000000");
  expect(resolveBrandColors(dark.RED_DARK).trailStart).toBe(dark.RED_DARK.tertiary);
  // The second call must return the cached object, not an equal one.
  expect(resolveBrandColors(dark.RED_DARK)).toBe(resolveBrandColors(dark.RED_DARK));
});

test("colour measures", () => {
  expect(colorDifference("#000000", "#ffffff")).toBeCloseTo(100, 5);
  expect(colorDifference("#000000", "transparent")).toBe(0);
  // Alpha is ignored: half-transparent black counts as black, which gives the full 21 to 1.
  expect(contrastRatio("rgba(0, 0, 0, 0.5)", "#ffffffff")).toBeCloseTo(21, 5);
});

test("frosted panels have half the saturation and an alpha of their own", () => {
  expect(frostedTint(bold.CARBON)).toBe("#4a4a4aef");
  expect(frostedTint(bold.DEVUVOVA_DARK)).toBe("#29343cef");
});
