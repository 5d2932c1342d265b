import { PELLMORA_RED } from "@/geo/brandColors";
import type { M3Colors } from "@/theme/types";

/** North is red; by night everything is. */
export function northColor({ nightMode, primary }: M3Colors): string {
  return nightMode ? primary : PELLMORA_RED;
}
