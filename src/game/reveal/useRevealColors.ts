import { useMapPalette } from "@/map/style/useMapPalette";
import { resolveBrandColors } from "@/theme/transforms";

/** Colours of the guess and of the target. */
export function useRevealColors(): { guess: string; target: string } {
  const colors = useMapPalette();
  return { guess: colors.primary, target: resolveBrandColors(colors).trailEnd };
}
