import { scoredBearing } from "@/game/bearings";
import type { LatLng } from "@/geo/types";
import type { BearingModel } from "@/rules/types";
import type { Country } from "./types";

/** The bearings under which a country is seen. */
export interface CountryArc {
  halfWidthDeg: number;
  /** Of its middle, in 0..360. */
  centerBearing: number;
}

function verticesOf({ r }: Country): LatLng[] {
  return r.flatMap((ring) => {
    const vertices: LatLng[] = [];
    for (let i = 0; i + 1 < ring.length; i += 2) {
      vertices.push({ latitude: ring[i]!, longitude: ring[i + 1]! });
    }
    return vertices;
  });
}

/** The widest gap between sorted bearings, the one round through north included; the first of equals. */
function widestGap(sorted: ArrayLike<number>): { index: number; deg: number } {
  let widest = { index: 0, deg: -1 };
  for (let index = 0; index < sorted.length; index++) {
    const next = sorted[(index + 1) % sorted.length]!;
    const deg = (next - sorted[index]! + 360) % 360;
    if (deg > widest.deg) widest = { index, deg };
  }
  return widest;
}

export function computeCountryArc(
  from: LatLng,
  country: Country,
  model: BearingModel = "globe",
): CountryArc {
  const bearings = Float64Array.from(verticesOf(country), (vertex) =>
    scoredBearing(model, from, vertex),
  ).sort();
  const gap = widestGap(bearings);
  const halfWidthDeg = (360 - gap.deg) / 2;
  return {
    halfWidthDeg,
    centerBearing: (bearings[gap.index]! + gap.deg + halfWidthDeg) % 360,
  };
}

/** The outermost points of a country as seen from a place, the left one first. */
export function countryArcExtremes(
  from: LatLng,
  country: Country,
  model: BearingModel = "globe",
): [LatLng, LatLng] | null {
  const seen = verticesOf(country)
    .map((vertex) => ({ vertex, bearing: scoredBearing(model, from, vertex) }))
    .sort((a, b) => a.bearing - b.bearing);
  if (seen.length < 2) return null;
  const { index } = widestGap(seen.map(({ bearing }) => bearing));
  return [seen[(index + 1) % seen.length]!.vertex, seen[index]!.vertex];
}
