import type { M3Colors } from "./types";

/** For what stands behind the rest, and is read all the same: by night an outline is too dark for it. */
export function faintInk({ nightMode, outline, onSurfaceVariant }: M3Colors): string {
  return nightMode ? onSurfaceVariant : outline;
}
