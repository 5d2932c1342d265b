import { formatOneDecimal } from "@/geo/format";

/** Smaller ones round to none. */
const MIN_DECLINATION_DEG = 0.05;

interface DeclinationText {
  magnitude: string;
  /** Last part of its translation key "cardinals.…". */
  hemisphere: "e" | "w" | null;
}

/** `deg` is east positive. */
export function formatDeclination(deg: number): DeclinationText {
  const hemisphere = Math.abs(deg) < MIN_DECLINATION_DEG ? null : deg > 0 ? "e" : "w";
  return { magnitude: `${formatOneDecimal(Math.abs(deg))}°`, hemisphere };
}
