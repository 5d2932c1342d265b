import { useMapPalette } from "@/map/style/useMapPalette";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveBrandColors } from "@/theme/transforms";

/** Colours of the guess and of the target. */
export function useRevealColors(): { guess: string; target: string } {
  const { primary } = useM3Colors();
  return { guess: primary, target: resolveBrandColors(useMapPalette()).trailEnd };
}
