/*
 * Picks a colour by two limits: 70 and up is good, below 40 is bad, between them is neutral.
 */
import type { M3Colors } from "@/theme/types";

const ACCURACY_GOOD_PCT = 70;
const ACCURACY_BAD_PCT = 40;
const SCORE_GOOD_COLOR = "#43a047";

/** Colour of a score, from its rounded percentage. */
export function scoreColor(percent: number, colors: M3Colors): string {
  if (percent >= ACCURACY_GOOD_PCT) return colors.nightMode ? colors.primary : SCORE_GOOD_COLOR;
  return percent < ACCURACY_BAD_PCT ? colors.error : colors.onSurfaceVariant;
}
