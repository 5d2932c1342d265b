import { formatOneDecimal, formatWhole } from "@/geo/format";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Icons of the cache types. */
export const GEOCACHE_TYPE_ICONS = {
  traditional: "box",
  multi: "circle-nodes",
  mystery: "puzzle-piece",
  letterbox: "envelope",
  event: "calendar-days",
  earthcache: "earth-americas",
  virtual: "eye",
  webcam: "video",
  wherigo: "gamepad",
  moving: "shuffle",
  owncache: "user",
  other: "box-archive",
} as const satisfies Record<string, GlyphName>;

export type GeocacheType = keyof typeof GEOCACHE_TYPE_ICONS;
export type GeocacheSize = "nano" | "micro" | "small" | "regular" | "large" | "none" | "unknown";
export type GeocacheStatus = "active" | "disabled" | "archived" | "unknown";
export type GeocacheLogType =
  | "found"
  | "not-found"
  | "note"
  | "maintenance"
  | "published"
  | "other";
/** "opencaching": a national node. "groundspeak": the largest listing service. */
export type GeocacheSource = "opencaching" | "groundspeak";

/** Types offered as filters: those that the nodes can search for. */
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

/** Range of difficulty and terrain. */
export const DT_MIN = 1;
export const DT_MAX = 5;

/** Whether the listed coordinates are those of a puzzle or a first stage, not of the container. */
export const isDecoyType = (type: GeocacheType) => type === "mystery" || type === "multi";

/** Difficulty and terrain come in half steps. */
export const ratingText = (rating: number): string =>
  Number.isInteger(rating) ? formatWhole(rating) : formatOneDecimal(rating);
