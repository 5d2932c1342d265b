import type {
  DataDrivenPropertyValueSpecification,
  ExpressionSpecification,
} from "@maplibre/maplibre-gl-style-spec";
import { parseHex } from "@/theme/colorMath";

/** Layout of lines with round ends and corners. */
export const ROUND_LINE = { "line-cap": "round", "line-join": "round" } as const;

type Stops = readonly (readonly [zoom: number, value: number])[];

export function mixColors(from: string, to: string, fraction: number): string {
  const [a, b] = [parseHex(from)!, parseHex(to)!];
  const channels = a.map((channel, i) => Math.round(channel + (b[i]! - channel) * fraction));
  return `rgb(${channels.join(", ")})`;
}

export function linear(...stops: Stops): ExpressionSpecification {
  return ["interpolate", ["linear"], ["zoom"], ...stops.flat()] as ExpressionSpecification;
}

/** Fades a line in from the background between two zooms; it starts at a fraction of its colour. */
export function fadeIn(
  background: string,
  color: string,
  [from, to]: readonly [number, number],
  fraction: number,
): ExpressionSpecification {
  const first = mixColors(background, color, fraction);
  return ["interpolate", ["linear"], ["zoom"], from, first, to, color];
}

/** Width factor of ramps. */
const RAMP_LINK: ExpressionSpecification = ["case", ["==", ["get", "ramp"], 1], 0.55, 1];

export function widthRamp(
  stops: Stops,
  factor: ExpressionSpecification = RAMP_LINK,
): DataDrivenPropertyValueSpecification<number> {
  const products = stops.flatMap(([zoom, width]) => [zoom, ["*", factor, width]]);
  return ["interpolate", ["exponential", 1.4], ["zoom"], ...products] as ExpressionSpecification;
}

/** Widths of the casing under a line. */
export function casingRamp(stops: Stops): DataDrivenPropertyValueSpecification<number> {
  return widthRamp(stops.map(([zoom, width]) => [zoom, width + Math.max(0.5, 0.35 * width)]));
}

/** Expression that is true for features of these classes. */
export function hasClass(...classes: string[]): ExpressionSpecification {
  return ["match", ["get", "class"], classes, true, false];
}
