/** Whether a cache's details are shown on a screen or in a sheet, which has its own margins. */
export type DetailSurface = "screen" | "sheet";

export const SIDE_MARGIN: Record<DetailSurface, number> = { screen: 20, sheet: 0 };

/** One step above the colour of the surface. */
export const CONTAINER_COLOR = {
  screen: "surfaceContainerHigh",
  sheet: "surfaceContainerHighest",
} as const satisfies Record<DetailSurface, string>;
