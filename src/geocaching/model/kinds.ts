import { formatOneDecimal, formatWhole } from "@/geo/format";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Icons of the cache types. */
export const GEOCACHE_TYPE_ICONS = {
  traditional: "box",
  multi: "circle-nodes",
  mystery: "puzzle-piece",
  virtual: "eye",
  event: "calendar-days",
  webcam: "video",
  moving: "shuffle",
  owncache: "user",
  other: "box-archive",
} as const satisfies Record<string, GlyphName>;

export type GeocacheType = keyof typeof GEOCACHE_TYPE_ICONS;
export type GeocacheSize = "nano" | "micro" | "small" | "regular" | "large" | "none" | "unknown";
export type GeocacheStatus = "active" | "disabled" | "archived" | "unknown";
export type GeocacheLogType = "found" | "not-found" | "other";

/** Types that a search can filter by. */
export const FILTERABLE_TYPES = [
  "traditional",
  "multi",
  "mystery",
  "virtual",
  "event",
  "webcam",
] as const satisfies GeocacheType[];
export const FILTERABLE_SIZES = [
  "nano",
  "micro",
  "small",
  "regular",
  "large",
  "none",
] as const satisfies GeocacheSize[];

/** Whether the listed coordinates are those of a puzzle or a first stage, not of the container. */
export const isDecoyType = (type: GeocacheType) => type === "mystery" || type === "multi";

/** Difficulty and terrain come in half steps. */
export const ratingText = (rating: number): string =>
  Number.isInteger(rating) ? formatWhole(rating) : formatOneDecimal(rating);
