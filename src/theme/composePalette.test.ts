import { expect, test } from "vitest";
import {
  composeTheme,
  providedPalette,
  type PaletteSource,
  type ThemeChoice,
} from "./composePalette";
import { getGeneratedScheme } from "./generatedSchemes";
import { CARBON, PELLMORA_BOLD } from "./palettes/bold";
import { RED_DARK } from "./palettes/dark";
import { getNightPalette } from "./palettes/night";
import { CARBON_THEME_SEED, PELLMORA_THEME_SEED, RED_THEME_SEED } from "./seeds";

const wallpaper = getGeneratedScheme("#336699", "light");
const source = (hasSystemColors: boolean): PaletteSource => ({
  system: () => (hasSystemColors ? wallpaper : null),
  generated: getGeneratedScheme,
});
const choice = (over: Partial<ThemeChoice>): ThemeChoice => ({
  devThemeSeed: PELLMORA_THEME_SEED,
  devThemeOverrideEnabled: true,
  nightMode: false,
  amoledMode: false,
  systemScheme: "light",
  ...over,
});

test.each([
  ["the brand's theme", {}, false, PELLMORA_BOLD.surface],
  [
    "red in the dark",
    { devThemeSeed: RED_THEME_SEED, systemScheme: "dark" },
    false,
    RED_DARK.surface,
  ],
  [
    "red in the light is generated",
    { devThemeSeed: RED_THEME_SEED },
    false,
    getGeneratedScheme(RED_THEME_SEED, "light").surface,
  ],
  ["the system's colours", { devThemeOverrideEnabled: false }, true, wallpaper.surface],
  ["no system colours", { devThemeOverrideEnabled: false }, false, PELLMORA_BOLD.surface],
  ["an unusable seed", { devThemeSeed: "vignette" }, false, PELLMORA_BOLD.surface],
  ["carbon lets its texture through", { devThemeSeed: CARBON_THEME_SEED }, false, "transparent"],
  ["carbon on black", { devThemeSeed: CARBON_THEME_SEED, amoledMode: true }, false, "#000000"],
  ["night wins", { nightMode: true, amoledMode: true }, false, getNightPalette().surface],
])("%s", (_, over, hasSystemColors, surface) => {
  const theme = composeTheme(choice(over), source(hasSystemColors));
  expect(providedPalette(theme).surface).toBe(surface);
  expect(theme.hasVignette).toBe(surface === "transparent");
});

test("an unchanged theme stays the same record", () => {
  const again = () => providedPalette(composeTheme(choice({}), source(false)));
  expect(again()).toBe(again());
  expect(
    providedPalette(composeTheme(choice({ devThemeSeed: CARBON_THEME_SEED }), source(false))),
  ).toBe(CARBON);
});
