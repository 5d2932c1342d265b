import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import { mercatorLatitude } from "@/geo/rhumb";
import type { LatLng } from "@/geo/types";
import type { BearingModel } from "@/rules/types";
import type { Country } from "./types";

/** Precomputed corners of a country: some 10,000 are compared in each search for candidates. */
interface Corners {
  count: number;
  /** x, y and z of each corner on the unit sphere. */
  onGlobe: Float64Array;
  /** Longitude and isometric latitude of each corner, in radians. */
  onMap: Float64Array;
}

const known = new WeakMap<Country, Corners>();

function cornersOf(country: Country): Corners {
  const before = known.get(country);
  if (before) return before;
  const count = country.r.reduce((sum, ring) => sum + Math.floor(ring.length / 2), 0);
  const corners = {
    count,
    onGlobe: new Float64Array(3 * count),
    onMap: new Float64Array(2 * count),
  };
  let corner = 0;
  for (const ring of country.r) {
    for (let i = 0; i + 1 < ring.length; i += 2) {
      const lat = ring[i]! * RAD_PER_DEG;
      const lng = ring[i + 1]! * RAD_PER_DEG;
      corners.onGlobe.set(
        [Math.cos(lat) * Math.cos(lng), Math.cos(lat) * Math.sin(lng), Math.sin(lat)],
        3 * corner,
      );
      corners.onMap.set([lng, mercatorLatitude(lat)], 2 * corner);
      corner++;
    }
  }
  known.set(country, corners);
  return corners;
}

/** Bearings from a position to all corners, in [0, 360) and in the order of the outlines. */
export function cornerBearings(from: LatLng, country: Country, model: BearingModel): Float64Array {
  const corners = cornersOf(country);
  const bearings = new Float64Array(corners.count);
  const fill = model === "flat" ? fillOnMap : fillOnGlobe;
  fill(from, corners, bearings);
  return bearings;
}

function fillOnGlobe({ latitude, longitude }: LatLng, { onGlobe }: Corners, into: Float64Array) {
  const sinLat = Math.sin(latitude * RAD_PER_DEG);
  const cosLat = Math.cos(latitude * RAD_PER_DEG);
  const sinLng = Math.sin(longitude * RAD_PER_DEG);
  const cosLng = Math.cos(longitude * RAD_PER_DEG);
  for (let i = 0; i < into.length; i++) {
    const x = onGlobe[3 * i]!;
    const y = onGlobe[3 * i + 1]!;
    const z = onGlobe[3 * i + 2]!;
    const east = y * cosLng - x * sinLng;
    const north = z * cosLat - (x * cosLng + y * sinLng) * sinLat;
    into[i] = toBearing(east, north);
  }
}

function fillOnMap({ latitude, longitude }: LatLng, { onMap }: Corners, into: Float64Array) {
  const lng = longitude * RAD_PER_DEG;
  const height = mercatorLatitude(latitude * RAD_PER_DEG);
  for (let i = 0; i < into.length; i++) {
    const east = onMap[2 * i]! - lng;
    // The short way round the Earth.
    const turn = Math.abs(east) > Math.PI ? Math.sign(east) * 2 * Math.PI : 0;
    into[i] = toBearing(east - turn, onMap[2 * i + 1]! - height);
  }
}

function toBearing(east: number, north: number): number {
  return (Math.atan2(east, north) * DEG_PER_RAD + 360) % 360;
}
