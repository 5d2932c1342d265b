import { useM3Colors, useThemeEffect } from "@/theme/ThemeContext";

/** Outline colour that sets markers off from any map. */
export function useBackdropColor(): string {
  const { surface } = useM3Colors();
  const { opaqueBackground } = useThemeEffect();
  return opaqueBackground === "transparent" ? surface : opaqueBackground;
}
