import type { SystemPalettes } from "./types";

/** A browser keeps the system's colours to itself. */
export function readSystemPalettes(): SystemPalettes | null {
  return null;
}
