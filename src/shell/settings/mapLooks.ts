/*
 * Tables that give each map style and basemap its label and icon, with the cycles of values
 * derived from the label tables. The Record types make the compiler demand an entry in both tables
 * for a new value.
 */
import type { TextKey, Translate } from "@/i18n";
import type { MapBasemap } from "@/map/style/palette";
import type { StateFields } from "@/store/fields";
import type { GlyphName } from "@/ui/icons/FaIcon";

type MapStyle = StateFields["mapStylePreference"];

export const MAP_STYLE_LABEL_KEY: Readonly<Record<MapStyle, TextKey>> = {
  auto: "settings.mapStyleAuto",
  dark: "settings.mapStyleDark",
  light: "settings.mapStyleLight",
};
/**
 * String keys keep their order of insertion, so the cycle runs auto, dark, light; reordering the
 * label table reorders the cycle.
 */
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
export function mapStyleText(
  { mapStylePreference: preference }: StateFields,
  t: Translate,
  dark: boolean,
): string {
  // The scheme matters for "auto" alone: with dark true, the label of "dark" is inserted into the
  // text for "auto".
  if (preference !== "auto") return t(MAP_STYLE_LABEL_KEY[preference]);
  return t("settings.mapStyleAutoResolved", {
    scheme: t(MAP_STYLE_LABEL_KEY[dark ? "dark" : "light"]),
  });
}
