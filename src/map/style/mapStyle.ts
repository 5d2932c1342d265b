import { useMemo } from "react";
import type { MapStyleSpec } from "@/platform/map/types";
import { useAppStore } from "@/store/appStore";
import { colorDifference } from "@/theme/colorMath";
import { useM3Colors } from "@/theme/ThemeContext";
import { buildMonochromeMapStyle } from "./buildMonochromeMapStyle";
import { MAP_HUD_INK, mapPalette, type MapScheme } from "./palette";

/** Minimum colour difference between the user's marks and the map background. */
const MIN_RING_DIFFERENCE = 32;

export function useMapScheme(): MapScheme {
  const { dark, nightMode } = useM3Colors();
  const preference = useAppStore((state) => state.mapStylePreference);
  // Night mode overrides the setting: a light map would dazzle.
  if (nightMode) return "night";
  if (preference !== "auto") return preference;
  return dark ? "dark" : "light";
}

/** The style for the current settings; the same object until they change. */
export function useMapStyleSpec(): MapStyleSpec {
  const scheme = useMapScheme();
  const basemap = useAppStore((state) => state.mapBasemap);
  return useMemo(() => buildMonochromeMapStyle(scheme, basemap), [scheme, basemap]);
}

/** Colours for controls over the map; null while the colours of the app theme contrast with it. */
export function useMapHudInk(): { primary: string; secondary: string } | null {
  const scheme = useMapScheme();
  const { dark } = useM3Colors();
  if (scheme === "night" || (scheme === "dark") === dark) return null;
  return MAP_HUD_INK[scheme];
}

export function useMapBackground(): string {
  const scheme = useMapScheme();
  const basemap = useAppStore((state) => state.mapBasemap);
  return mapPalette(scheme, basemap).background;
}

/** Colour of the user's marks: heading cone and accuracy circles. */
export function useUserRingColor(): string {
  const scheme = useMapScheme();
  const background = useMapBackground();
  const { primary } = useM3Colors();
  if (scheme === "night" || colorDifference(primary, background) >= MIN_RING_DIFFERENCE) {
    return primary;
  }
  return MAP_HUD_INK[scheme].primary;
}
