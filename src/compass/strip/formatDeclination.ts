import { formatOneDecimal } from "@/geo/format";

/** A smaller declination rounds to 0 and has no hemisphere. */
const MIN_DECLINATION_DEG = 0.05;

interface DeclinationText {
  magnitude: string;
  /** Its translation key. */
  hemisphere: "cardinals.e" | "cardinals.w" | null;
}

/** `deg` is east positive. */
export function formatDeclination(deg: number): DeclinationText {
  const hemisphere = deg > 0 ? "cardinals.e" : "cardinals.w";
  return {
    magnitude: `${formatOneDecimal(Math.abs(deg))}°`,
    hemisphere: Math.abs(deg) < MIN_DECLINATION_DEG ? null : hemisphere,
  };
}
