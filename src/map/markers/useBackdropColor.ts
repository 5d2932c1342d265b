import { useM3Colors, useThemeEffect } from "@/theme/ThemeContext";

/** Outlines the user's own marks, so that they stand out from any map. */
export function useBackdropColor(): string {
  const { surface } = useM3Colors();
  const { opaqueBackground } = useThemeEffect();
  return opaqueBackground === "transparent" ? surface : opaqueBackground;
}
