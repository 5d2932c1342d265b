import type { TextKey, Translate } from "@/i18n";
import type { MapBasemap } from "@/map/style/palette";
import { getColorScheme } from "@/platform/colorScheme";
import type { StateFields } from "@/store/fields";
import { activePalette } from "@/theme/composePalette";
import { PALETTE_SOURCE } from "@/theme/useComposedTheme";
import type { GlyphName } from "@/ui/icons/FaIcon";

type MapStyle = StateFields["mapStylePreference"];

export const MAP_STYLE_LABEL_KEY: Readonly<Record<MapStyle, TextKey>> = {
  auto: "settings.mapStyleAuto",
  dark: "settings.mapStyleDark",
  light: "settings.mapStyleLight",
};
export const MAP_STYLE_CYCLE = Object.keys(MAP_STYLE_LABEL_KEY) as MapStyle[];

export const MAP_STYLE_ICON: Readonly<Record<MapStyle, GlyphName>> = {
  auto: "circle-half-stroke",
  dark: "moon",
  light: "sun",
};

export const MAP_BASEMAP_LABEL_KEY: Readonly<Record<MapBasemap, TextKey>> = {
  standard: "settings.mapBasemapStandard",
  terrain: "settings.mapBasemapTerrain",
};
export const MAP_BASEMAP_CYCLE = Object.keys(MAP_BASEMAP_LABEL_KEY) as MapBasemap[];

export const MAP_BASEMAP_ICON: Readonly<Record<MapBasemap, GlyphName>> = {
  standard: "map",
  terrain: "mountain",
};

/** Label of the chosen style; for "auto" with the scheme that it resolves to. */
export function mapStyleText(state: StateFields, t: Translate): string {
  const { mapStylePreference: preference } = state;
  if (preference !== "auto") return t(MAP_STYLE_LABEL_KEY[preference]);
  const { dark } = activePalette({ ...state, systemScheme: getColorScheme() }, PALETTE_SOURCE);
  return t("settings.mapStyleAutoResolved", {
    scheme: t(MAP_STYLE_LABEL_KEY[dark ? "dark" : "light"]),
  });
}
