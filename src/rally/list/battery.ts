import type { RallyPosition } from "@/rally/core/records";
import { RALLY_LOW_BATTERY_PCT } from "@/rules/rally";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Each glyph from the level on that is nearer to it than to the next. */
const LEVELS = [
  [88, "battery-full"],
  [63, "battery-three-quarters"],
  [38, "battery-half"],
  [13, "battery-quarter"],
] as const;

export interface Battery {
  icon: GlyphName;
  level: number;
  /** The phone may soon fall silent. */
  isLow: boolean;
}

/** What a position tells of the phone that shares it; null when it tells nothing. */
export function batteryOf(position: RallyPosition | undefined): Battery | null {
  const level = position?.battery;
  if (level === undefined) return null;
  if (position?.charging) return { icon: "bolt", level, isLow: false };
  const icon = LEVELS.find(([from]) => level >= from)?.[1] ?? "battery-empty";
  return { icon, level, isLow: level <= RALLY_LOW_BATTERY_PCT };
}
