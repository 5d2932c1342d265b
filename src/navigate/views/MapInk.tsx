import type { ReactNode } from "react";
import { useMapPalette } from "@/map/style/useMapPalette";
import { ThemeContext, useM3Colors } from "@/theme/ThemeContext";

/** Gives texts over the map colours that are readable on the map's style. */
export function MapInk({ isOnMap, children }: { isOnMap: boolean; children: ReactNode }) {
  const colors = useM3Colors();
  const onMap = useMapPalette();
  return <ThemeContext value={isOnMap ? onMap : colors}>{children}</ThemeContext>;
}
