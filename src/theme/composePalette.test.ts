/*
 * Checks which palette composeTheme picks for given settings, and which backgrounds, texture and
 * status bar icons go with it. A helper supplies a complete choice, the brand's seed in a light
 * system, and each case overrides only what it is about. Generated palettes come from the real
 * generator, while the system's colours are a fixed scheme or null, so no device is needed.
 */
import { expect, test } from "vitest";
import { composeTheme, type PaletteSource, type ThemeChoice } from "./composePalette";
import { getGeneratedScheme } from "./generatedSchemes";
import { CARBON, PELLMORA_BOLD } from "./palettes/bold";
import { RED_DARK } from "./palettes/dark";
import { getNightPalette } from "./palettes/night";
import {
  CARBON_THEME_SEED,
  FALLBACK_SOURCE_COLOR,
  PELLMORA_THEME_SEED,
  RED_THEME_SEED,
} from "./seeds";

const wallpaper = getGeneratedScheme("#336699", "light");
const source = (hasSystemColors: boolean): PaletteSource => ({
  // The same light scheme is returned whichever scheme is asked for.
  system: () => (hasSystemColors ? wallpaper : null),
  generated: getGeneratedScheme,
});
const compose = (over: Partial<ThemeChoice>, hasSystemColors = false) =>
  composeTheme(
    {
      devThemeSeed: PELLMORA_THEME_SEED,
      devThemeOverrideEnabled: true,
      nightMode: false,
      amoledMode: false,
      systemScheme: "light",
      ...over,
    },
    source(hasSystemColors),
  );

const red = getGeneratedScheme(RED_THEME_SEED, "light");
const fallback = getGeneratedScheme(FALLBACK_SOURCE_COLOR, "light");
const inRed = { devThemeSeed: RED_THEME_SEED };
const inCarbon = { devThemeSeed: CARBON_THEME_SEED };
/**
 * Neither the seed of a built-in palette nor a six-digit hex colour.
 */
const unusable = { devThemeSeed: "vignette" };
const followingSystem = { devThemeOverrideEnabled: false };

// The columns are the title, the overrides, whether the system has colours, the expected palette
// and the expected dark flag.
test.each([
  ["the brand's theme", {}, false, PELLMORA_BOLD, true],
  ["red in the dark", { ...inRed, systemScheme: "dark" as const }, false, RED_DARK, true],
  ["red in the light is generated", inRed, false, red, false],
  ["the system's colours", followingSystem, true, wallpaper, false],
  ["no system colours", followingSystem, false, PELLMORA_BOLD, true],
  ["an unusable seed", unusable, true, wallpaper, false],
  ["an unusable seed, no system colours", unusable, false, fallback, false],
  [
    "night mode has priority",
    { ...inCarbon, nightMode: true, amoledMode: true },
    true,
    getNightPalette(),
    true,
  ],
])("%s", (_, over, hasSystemColors, expected, dark) => {
  // The rest holds lightStatusBar and dark, so the last comparison also notices a field added to
  // the theme.
  const { colors, effect, windowBackground, ...bars } = compose(over, hasSystemColors);
  // Generated schemes are copied into a new palette, so a colour is compared here, not the
  // reference.
  expect(colors.primary).toBe(expected.primary);
  expect(effect).toMatchObject({ backgroundImage: null, hasVignette: false });
  // None of these cases is decorated, so both backgrounds must equal the palette's own surface.
  expect([effect.opaqueBackground, windowBackground]).toEqual(Array(2).fill(expected.surface));
  expect([colors.dark, bars]).toEqual([dark, { dark, lightStatusBar: dark }]);
});

test("the carbon theme has a texture, except in AMOLED mode", () => {
  const carbon = compose(inCarbon);
  expect(carbon.colors).toBe(CARBON);
  expect(carbon.effect).toMatchObject({ hasVignette: true, opaqueBackground: "#0a0a0a" });
  expect(carbon.effect.backgroundImage).not.toBeNull();
  expect(carbon.windowBackground).toBe("#0a0a0a");

  // AMOLED mode drops the decoration but keeps the primary colour of the chosen theme.
  const black = compose({ ...inCarbon, amoledMode: true });
  expect(black.colors).toMatchObject({ amoled: true, surface: "#000000", primary: CARBON.primary });
  expect(black.effect).toEqual({
    backgroundImage: null,
    hasVignette: false,
    opaqueBackground: "#000000",
  });
});

test("an unchanged palette is returned by reference", () => {
  // A needless copy in any step would fail here, even with equal colours.
  expect(compose({}).colors).toBe(PELLMORA_BOLD);
});
