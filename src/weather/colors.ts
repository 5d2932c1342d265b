/*
 * Maps weather values to colours for charts, icons and texts. In night mode the value no longer
 * matters: the functions return a colour of the palette, and textColor leaves its input as it is.
 */
import { PELLMORA_BLUE } from "@/geo/brandColors";
import { withContrast } from "@/theme/colorMath";
import { TEXT_CONTRAST } from "@/theme/transforms";
import type { M3Colors } from "@/theme/types";
import { PRESSURE_FLAT_HPA_PER_HOUR, uvBand } from "./vocabulary";

/** Colours of temperatures in °C; those between two stops are interpolated. */
const STOPS: [celsius: number, red: number, green: number, blue: number][] = [
  [-20, 74, 95, 193],
  [-5, 79, 168, 232],
  [5, 53, 181, 196],
  [15, 98, 180, 90],
  [22, 232, 179, 60],
  [28, 238, 128, 67],
  [36, 224, 69, 60],
];

/**
 * Padding keeps two digits per channel: 10 becomes "0a".
 */
const hex = (value: number) => Math.round(value).toString(16).padStart(2, "0");

export function temperatureColor(celsius: number, palette: M3Colors): string {
  if (palette.nightMode) return palette.primary;
  // Has to come before the arithmetic, since NaN would pass through the clamping and end up in the
  // hex string.
  if (!Number.isFinite(celsius)) return palette.onSurfaceVariant;
  const [coldest, hottest] = [STOPS[0]![0], STOPS.at(-1)![0]];
  const held = Math.min(hottest, Math.max(coldest, celsius));
  // At −20° or below the first stop matches, at index 0; the minimum of 1 keeps a stop to the left
  // of it.
  const next = Math.max(
    1,
    STOPS.findIndex(([stop]) => stop >= held),
  );
  const [from, to] = [STOPS[next - 1]!, STOPS[next]!];
  // 10° lies halfway between the stops at 5° and 15°, which gives "#4cb58f".
  const share = (held - from[0]) / (to[0] - from[0]);
  return `#${[1, 2, 3].map((i) => hex(from[i]! + share * (to[i]! - from[i]!))).join("")}`;
}

export const precipColor = ({ nightMode, secondary }: M3Colors) =>
  nightMode ? secondary : PELLMORA_BLUE;

/**
 * The keys have to match the names that uvBand returns.
 */
const UV = {
  low: "#43a047",
  moderate: "#e8b33c",
  high: "#ee8043",
  veryHigh: "#e0453c",
  extreme: "#8e5ad4",
};

export const uvColor = (index: number, palette: M3Colors) =>
  palette.nightMode ? palette.primary : UV[uvBand(index)];

export function humidityColor(fraction: number, palette: M3Colors): string {
  if (palette.nightMode) return palette.primary;
  const [dry, wet] = [
    [144, 202, 249],
    [21, 101, 192],
  ] as const;
  // Clamped so that no channel leaves its range; 0.5 gives "#5398dd".
  const share = Math.min(1, Math.max(0, fraction));
  return `#${dry.map((from, i) => hex(from + share * (wet[i]! - from))).join("")}`;
}

/** Red while the pressure falls, green while it rises. */
export function pressureSlopeColor(hPaPerHour: number, palette: M3Colors): string {
  if (palette.nightMode) return palette.primary;
  if (!Number.isFinite(hPaPerHour)) return palette.onSurfaceVariant;
  // Both limits belong to the coloured sides; only slopes strictly between them get the outline
  // colour.
  if (hPaPerHour <= -PRESSURE_FLAT_HPA_PER_HOUR) return "#e0453c";
  return hPaPerHour >= PRESSURE_FLAT_HPA_PER_HOUR ? "#43a047" : palette.outline;
}

/** A colour of the charts, with enough contrast for text on a card. */
export function textColor(color: string, palette: M3Colors): string {
  if (palette.nightMode) return color;
  return withContrast(color, palette.surfaceContainerHighest, TEXT_CONTRAST);
}
