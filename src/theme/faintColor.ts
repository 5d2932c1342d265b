import type { M3Colors } from "./types";

/** Colour of faint marks and texts. In night mode, `outline` is too dark to be read. */
export function faintColor({ nightMode, outline, onSurfaceVariant }: M3Colors): string {
  return nightMode ? onSurfaceVariant : outline;
}
