import type { StateFields } from "@/store/fields";

type North = Pick<StateFields, "northMode" | "cachedDeclination" | "headingTrim">;

/** What the dial adds to a magnetic heading: the way to its own north, and the user's trim. */
export function northOffsetDeg({ northMode, cachedDeclination, headingTrim }: North): number {
  return (northMode === "true" ? cachedDeclination : 0) + headingTrim;
}
