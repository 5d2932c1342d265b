import { PELLMORA_BLUE } from "@/geo/brandColors";
import type { M3Colors } from "@/theme/types";
import { FLAT_HPA_PER_HOUR, uvBand } from "./vocabulary";

/** From frost to heat, in °C. */
const STOPS: [celsius: number, red: number, green: number, blue: number][] = [
  [-20, 74, 95, 193],
  [-5, 79, 168, 232],
  [5, 53, 181, 196],
  [15, 98, 180, 90],
  [22, 232, 179, 60],
  [28, 238, 128, 67],
  [36, 224, 69, 60],
];

/** For enough contrast on light cards. */
const DEEP_BLUE = "#1565c0";

const hex = (value: number) => Math.round(value).toString(16).padStart(2, "0");

export function temperatureColor(celsius: number, colors: M3Colors): string {
  if (colors.nightMode) return colors.primary;
  const [coldest, hottest] = [STOPS[0]![0], STOPS.at(-1)![0]];
  const held = Math.min(hottest, Math.max(coldest, celsius));
  const next = Math.max(
    1,
    STOPS.findIndex(([stop]) => stop >= held),
  );
  const [from, to] = [STOPS[next - 1]!, STOPS[next]!];
  const share = (held - from[0]) / (to[0] - from[0]);
  return `#${[1, 2, 3].map((i) => hex(from[i]! + share * (to[i]! - from[i]!))).join("")}`;
}

export function precipColor({ nightMode, dark, secondary }: M3Colors): string {
  if (nightMode) return secondary;
  return dark ? PELLMORA_BLUE : DEEP_BLUE;
}

const UV = {
  low: "#43a047",
  moderate: "#e8b33c",
  high: "#ee8043",
  veryHigh: "#e0453c",
  extreme: "#8e5ad4",
};

export const uvColor = (index: number, colors: M3Colors) =>
  colors.nightMode ? colors.primary : UV[uvBand(index)];

export function humidityColor(share: number, colors: M3Colors): string {
  if (colors.nightMode) return colors.primary;
  const [dry, wet] = [
    [144, 202, 249],
    [21, 101, 192],
  ] as const;
  return `#${dry.map((from, i) => hex(from + share * (wet[i]! - from))).join("")}`;
}

/** Red for a pressure that falls fast, green for one that rises. */
export function pressureSlopeColor(hPaPerHour: number, colors: M3Colors): string {
  if (colors.nightMode) return colors.primary;
  if (hPaPerHour <= -FLAT_HPA_PER_HOUR) return "#e0453c";
  return hPaPerHour >= FLAT_HPA_PER_HOUR ? "#43a047" : colors.outline;
}
