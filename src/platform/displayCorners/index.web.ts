import type { DisplayCornerRadius } from "./types";

/** A page has square corners. */
export async function getDisplayCornerRadius(): Promise<DisplayCornerRadius> {
  return { radius: 0, measured: true };
}
