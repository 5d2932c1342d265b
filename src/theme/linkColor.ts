import { withContrast } from "./colorMath";
import type { M3Colors } from "./types";

const TEXT_CONTRAST = 4.5;

/** Colour of small text buttons: the primary colour, in a shade that can be read. */
export function linkColor({ primary, surfaceContainerHigh, nightMode }: M3Colors): string {
  return nightMode ? primary : withContrast(primary, surfaceContainerHigh, TEXT_CONTRAST);
}
