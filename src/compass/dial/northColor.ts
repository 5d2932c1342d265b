import { PELLMORA_RED } from "@/geo/brandColors";
import type { M3Colors } from "@/theme/types";

export const NORTH_RED = PELLMORA_RED;

/** Color of north; in night mode everything has the primary color. */
export function northColor({ nightMode, primary }: M3Colors): string {
  return nightMode ? primary : NORTH_RED;
}
