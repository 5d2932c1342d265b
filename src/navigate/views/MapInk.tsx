import { type ReactNode, useMemo } from "react";
import { useMapHudInk } from "@/map/style/mapStyle";
import { ThemeContext, useM3Colors } from "@/theme/ThemeContext";

/** Texts that stand on the map itself are dark on a light one, whatever the theme of the app. */
export function MapInk({ isOnMap, children }: { isOnMap: boolean; children: ReactNode }) {
  const colors = useM3Colors();
  const ink = useMapHudInk();
  const palette = useMemo(
    () =>
      isOnMap && ink
        ? {
            ...colors,
            onSurface: ink.primary,
            onSurfaceVariant: ink.secondary,
            outline: ink.secondary,
            secondary: ink.secondary,
          }
        : colors,
    [isOnMap, ink, colors],
  );
  return <ThemeContext value={palette}>{children}</ThemeContext>;
}
