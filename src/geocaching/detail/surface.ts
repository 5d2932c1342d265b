/** What a cache's details stand on; a sheet has margins of its own. */
export type DetailSurface = "screen" | "sheet";

export const SIDE_MARGIN: Record<DetailSurface, number> = { screen: 20, sheet: 0 };

/** One step above the colour of the surface. */
export const CONTAINER_COLOR = {
  screen: "surfaceContainerHigh",
  sheet: "surfaceContainerHighest",
} as const satisfies Record<DetailSurface, string>;
