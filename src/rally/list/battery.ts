import { RALLY_LOW_BATTERY_PCT } from "@/rules/rally";

/** The lowest level for each glyph. */
const LEVELS = [
  [88, "battery-full"],
  [63, "battery-three-quarters"],
  [38, "battery-half"],
  [13, "battery-quarter"],
] as const;

/** Glyph for a level in percent. */
export const batteryIcon = (level: number) =>
  LEVELS.find(([from]) => level >= from)?.[1] ?? "battery-empty";

export const isBatteryLow = (level: number, charging: boolean) =>
  !charging && level <= RALLY_LOW_BATTERY_PCT;
