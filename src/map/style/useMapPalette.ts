/*
 * Adapts the app's colours for use over the map, replacing some of them only when useMapHudInk
 * returns an ink.
 */
import { useMemo } from "react";
import { withContrast } from "@/theme/colorMath";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { useMapBackground, useMapHudInk, useUserRingColor } from "./mapStyle";

/**
 * Contrast ratio, applied to the tertiary and error colours.
 */
const MIN_CONTRAST = 3;

/** The app palette with text and marker colours that contrast with the map, whatever the theme. */
export function useMapPalette(): M3Colors {
  const colors = useM3Colors();
  const ink = useMapHudInk();
  const background = useMapBackground();
  const primary = useUserRingColor();
  // Without ink, the theme's own object is returned. The inks are module constants, so their
  // identity is stable and the memo holds until a colour changes.
  return useMemo(
    () =>
      ink
        ? {
            ...colors,
            primary,
            onSurface: ink.primary,
            onSurfaceVariant: ink.secondary,
            outline: ink.secondary,
            secondary: ink.secondary,
            tertiary: withContrast(colors.tertiary, background, MIN_CONTRAST),
            error: withContrast(colors.error, background, MIN_CONTRAST),
          }
        : colors,
    [colors, ink, background, primary],
  );
}
