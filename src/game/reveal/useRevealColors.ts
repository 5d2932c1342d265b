import { useMapPalette } from "@/map/style/useMapPalette";
import { resolveBrandColors } from "@/theme/transforms";

/** What belongs to the user and their guess has one colour, what belongs to the target another. */
export function useRevealColors(): { guess: string; target: string } {
  const colors = useMapPalette();
  return { guess: colors.primary, target: resolveBrandColors(colors).trailEnd };
}
