import { formatOneDecimal } from "@/geo/format";

/** A smaller declination rounds to 0 and has no hemisphere. */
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
