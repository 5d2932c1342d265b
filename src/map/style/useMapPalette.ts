import { useMemo } from "react";
import { withContrast } from "@/theme/colorMath";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { useMapGroundColor, useMapHudInk } from "./mapStyle";

const MARK_CONTRAST = 3;

/** The app's colours for what stands on the map itself: dark on a light one, whatever the theme. */
export function useMapPalette(): M3Colors {
  const colors = useM3Colors();
  const ink = useMapHudInk();
  const ground = useMapGroundColor();
  return useMemo(
    () =>
      ink
        ? {
            ...colors,
            onSurface: ink.primary,
            onSurfaceVariant: ink.secondary,
            outline: ink.secondary,
            secondary: ink.secondary,
            tertiary: withContrast(colors.tertiary, ground, MARK_CONTRAST),
            error: withContrast(colors.error, ground, MARK_CONTRAST),
          }
        : colors,
    [colors, ink, ground],
  );
}
