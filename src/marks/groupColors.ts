/*
 * Gives a group's colour id its colour in the current palette. The ids, their type and the list of
 * choices derive from the one table, so a colour added there appears in all three.
 */
import { PELLMORA_RED } from "@/geo/brandColors";
import { DEVUVOVA_THEME_SEED, DORIRO_THEME_SEED } from "@/theme/seeds";
import type { M3Colors } from "@/theme/types";

/** Colours for light and dark palettes. */
const COLORS = {
  red: ["#e53935", "#ff8a80"],
  orange: ["#e86c14", "#ffa040"],
  yellow: ["#f9a825", "#f0c800"],
  green: ["#2e7d32", "#81d884"],
  blue: ["#0c76ee", "#9ecaff"],
  cyan: ["#00809e", "#4dd0e1"],
  purple: ["#7b1fa2", "#e0b6ff"],
  brown: ["#6d4c41", "#d7a898"],
  pellmoraRed: [PELLMORA_RED, PELLMORA_RED],
  devuvovaBlue: [DEVUVOVA_THEME_SEED, DEVUVOVA_THEME_SEED],
  doriroPink: [DORIRO_THEME_SEED, DORIRO_THEME_SEED],
} as const;

export type GroupColorId = keyof typeof COLORS;

/**
 * In the order of the table, since none of its keys is a number.
 */
export const GROUP_COLORS = Object.keys(COLORS) as GroupColorId[];
export const DEFAULT_GROUP_COLOR: GroupColorId = "red";

/** A group's colour in a palette; undefined for an unknown id. */
export function resolveGroupColor(id: GroupColorId, palette: M3Colors): string;
/**
 * For ids that come as plain strings; a typed id gets a string without a check.
 */
export function resolveGroupColor(id: string, palette: M3Colors): string | undefined;
export function resolveGroupColor(id: string, palette: M3Colors): string | undefined {
  // Comes before the look-up, so at night an unknown id gets the primary colour too.
  if (palette.nightMode) return palette.primary;
  // Older releases called it "teal".
  const current = id === "teal" ? "cyan" : id;
  // Own keys count alone: "constructor" gives undefined.
  if (!Object.hasOwn(COLORS, current)) return undefined;
  return COLORS[current as GroupColorId][palette.dark ? 1 : 0];
}
