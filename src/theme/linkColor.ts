import { withContrast } from "./colorMath";
import { TEXT_CONTRAST } from "./transforms";
import type { M3Colors } from "./types";

/** Colour of small text buttons: the primary colour, in a shade that can be read. */
export function linkColor({ primary, surfaceContainerHigh, nightMode }: M3Colors): string {
  return nightMode ? primary : withContrast(primary, surfaceContainerHigh, TEXT_CONTRAST);
}
