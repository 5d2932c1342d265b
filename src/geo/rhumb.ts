import { DEG_PER_RAD, EARTH_RADIUS_M, longitudeStep, RAD_PER_DEG, wrapLongitude } from "./geodesy";
import type { LatLng } from "./types";

/** Keeps the isometric latitude finite at the poles. */
const MAX_MERCATOR_LAT_RAD = Math.PI / 2 - 1e-10;

/** Isometric latitude: the y coordinate of a latitude on a Mercator map. */
export function mercatorLatitude(latRad: number): number {
  const clamped = Math.max(-MAX_MERCATOR_LAT_RAD, Math.min(MAX_MERCATOR_LAT_RAD, latRad));
  return Math.log(Math.tan(Math.PI / 4 + clamped / 2));
}

/** East-west stretch of the rhumb line: latitude gained per unit of isometric latitude. */
function stretch(fromLatRad: number, dLat: number, dMercator: number): number {
  return Math.abs(dMercator) > 1e-12 ? dLat / dMercator : Math.cos(fromLatRad);
}

/** Constant bearing of the rhumb line from point 1 to point 2, in [0, 360). */
export function getRhumbBearing(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const dMercator = mercatorLatitude(lat2 * RAD_PER_DEG) - mercatorLatitude(lat1 * RAD_PER_DEG);
  const bearing = Math.atan2(longitudeStep(lng1, lng2) * RAD_PER_DEG, dMercator);
  return (bearing * DEG_PER_RAD + 360) % 360;
}

export function getRhumbDistance(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const fromLat = lat1 * RAD_PER_DEG;
  const toLat = lat2 * RAD_PER_DEG;
  const dLat = toLat - fromLat;
  const q = stretch(fromLat, dLat, mercatorLatitude(toLat) - mercatorLatitude(fromLat));
  return EARTH_RADIUS_M * Math.hypot(dLat, q * longitudeStep(lng1, lng2) * RAD_PER_DEG);
}

export function rhumbDestinationPoint(
  lat: number,
  lng: number,
  bearingDeg: number,
  distanceM: number,
): LatLng {
  const angle = distanceM / EARTH_RADIUS_M;
  const bearing = bearingDeg * RAD_PER_DEG;
  const fromLat = lat * RAD_PER_DEG;
  const dLat = angle * Math.cos(bearing);
  let toLat = fromLat + dLat;
  // A line over a pole comes back on the same meridian.
  if (Math.abs(toLat) > Math.PI / 2) toLat = Math.sign(toLat) * Math.PI - toLat;
  const q = stretch(fromLat, dLat, mercatorLatitude(toLat) - mercatorLatitude(fromLat));
  const dLng = (angle * Math.sin(bearing)) / q;
  return { latitude: toLat * DEG_PER_RAD, longitude: wrapLongitude(lng + dLng * DEG_PER_RAD) };
}
