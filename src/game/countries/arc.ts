import type { BearingModel } from "@/rules/types";
import { cornerBearings } from "./corners";
import type { Country } from "./types";

/** Range of bearings to a country. */
export interface CountryArc {
  halfWidthDeg: number;
  /** Bearing of the middle of the arc, in [0, 360). */
  centerBearing: number;
}

/** The widest gap between sorted bearings, including the one across north; the first if equal. */
function widestGap(sorted: Float64Array): { fromDeg: number; toDeg: number; deg: number } {
  let widest = { fromDeg: 0, toDeg: 0, deg: -1 };
  let fromDeg = sorted[sorted.length - 1]!;
  let deg = (sorted[0]! - fromDeg + 360) % 360;
  const last = { fromDeg, toDeg: sorted[0]!, deg };
  for (let i = 1; i < sorted.length; i++) {
    fromDeg = sorted[i - 1]!;
    deg = sorted[i]! - fromDeg;
    if (deg > widest.deg) widest = { fromDeg, toDeg: sorted[i]!, deg };
  }
  return last.deg > widest.deg ? last : widest;
}

export function computeCountryArc(
  latitude: number,
  longitude: number,
  country: Country,
  model: BearingModel = "globe",
): CountryArc {
  const { toDeg, deg } = widestGap(cornerBearings({ latitude, longitude }, country, model).sort());
  const halfWidthDeg = (360 - deg) / 2;
  return { halfWidthDeg, centerBearing: (toDeg + halfWidthDeg) % 360 };
}

export type Corner = [latitude: number, longitude: number];

/** The corners at the counter-clockwise (`from`) and the clockwise (`to`) edge of the arc. */
export function countryArcExtremes(
  latitude: number,
  longitude: number,
  country: Country,
  model: BearingModel = "globe",
): { from: Corner; to: Corner } | null {
  const bearings = cornerBearings({ latitude, longitude }, country, model);
  if (bearings.length < 2) return null;
  const { fromDeg, toDeg } = widestGap(bearings.slice().sort());
  const corners = country.r.flat();
  const cornerAt = (deg: number): Corner => {
    const index = bearings.indexOf(deg);
    return [corners[2 * index]!, corners[2 * index + 1]!];
  };
  return { from: cornerAt(toDeg), to: cornerAt(fromDeg) };
}
