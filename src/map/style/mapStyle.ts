import { useMemo } from "react";
import type { MapStyleSpec } from "@/platform/map/types";
import { useAppStore } from "@/store/appStore";
import { colorDifference } from "@/theme/colorMath";
import { useM3Colors } from "@/theme/ThemeContext";
import { buildMonochromeMapStyle } from "./buildMonochromeMapStyle";
import { MAP_HUD_INK, mapPalette, type MapScheme } from "./palette";

/** A user's own colour must differ at least this much from the map's ground. */
const MIN_RING_DIFFERENCE = 32;

export function useMapScheme(): MapScheme {
  const { dark, nightMode } = useM3Colors();
  const preference = useAppStore((state) => state.mapStylePreference);
  // A white map would undo what the night mode is for.
  if (nightMode) return "night";
  if (preference !== "auto") return preference;
  return dark ? "dark" : "light";
}

/** The same document until the map's scheme or basemap changes. */
export function useMapStyleSpec(): MapStyleSpec {
  const scheme = useMapScheme();
  const basemap = useAppStore((state) => state.mapBasemap);
  return useMemo(() => buildMonochromeMapStyle(scheme, basemap), [scheme, basemap]);
}

/** Ink for controls over the map; nothing when the app's own shows on it. */
export function useMapHudInk(): { primary: string; secondary: string } | null {
  const scheme = useMapScheme();
  const { dark } = useM3Colors();
  if (scheme === "night" || (scheme === "dark") === dark) return null;
  return MAP_HUD_INK[scheme];
}

/** Of the land between the streets. */
export function useMapGroundColor(): string {
  const scheme = useMapScheme();
  const basemap = useAppStore((state) => state.mapBasemap);
  return mapPalette(scheme, basemap).background;
}

/** The colour of the user's own marks. */
export function useUserRingColor(): string {
  const scheme = useMapScheme();
  const background = useMapGroundColor();
  const { primary } = useM3Colors();
  if (scheme === "night" || colorDifference(primary, background) >= MIN_RING_DIFFERENCE) {
    return primary;
  }
  return MAP_HUD_INK[scheme].primary;
}
