import type { RallyPosition } from "@/rally/core/records";
import { RALLY_LOW_BATTERY_PCT } from "@/rules/rally";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** The lowest level for each glyph. */
const LEVELS = [
  [88, "battery-full"],
  [63, "battery-three-quarters"],
  [38, "battery-half"],
  [13, "battery-quarter"],
] as const;

export interface Battery {
  icon: GlyphName;
  level: number;
  /** Low and not charging. */
  isLow: boolean;
}

const batteryIcon = (level: number) =>
  LEVELS.find(([from]) => level >= from)?.[1] ?? "battery-empty";

/** The battery state that came with a position; null without one. */
export function batteryOf(position: RallyPosition | undefined): Battery | null {
  const level = position?.battery;
  if (level === undefined) return null;
  if (position?.charging) return { icon: "bolt", level, isLow: false };
  return { icon: batteryIcon(level), level, isLow: level <= RALLY_LOW_BATTERY_PCT };
}
