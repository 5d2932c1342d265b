import type { LatLng } from "./types";

/** Radius of the sphere used for all distances. Only the Ordnance Survey grid uses ellipsoids. */
export const EARTH_RADIUS_M = 6_371_000;

export const RAD_PER_DEG = Math.PI / 180;
export const DEG_PER_RAD = 180 / Math.PI;

/** Wraps any longitude into [-180, 180). */
export function wrapLongitude(longitude: number): number {
  return ((((longitude + 180) % 360) + 360) % 360) - 180;
}

/** Difference of two longitudes in degrees, the short way round the Earth. */
export function longitudeStep(from: number, to: number): number {
  const step = to - from;
  if (step > 180) return step - 360;
  return step < -180 ? step + 360 : step;
}

/** Great-circle distance in metres. Runs for every pin on every fix, so it allocates nothing. */
export function getDistance(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const sinLat = Math.sin(((lat2 - lat1) * RAD_PER_DEG) / 2);
  const sinLng = Math.sin(((lng2 - lng1) * RAD_PER_DEG) / 2);
  const a =
    sinLat * sinLat + Math.cos(lat1 * RAD_PER_DEG) * Math.cos(lat2 * RAD_PER_DEG) * sinLng * sinLng;
  // For some antipodal points, rounding makes `a` greater than 1.
  return 2 * EARTH_RADIUS_M * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)));
}

export function distanceBetween(a: LatLng, b: LatLng): number {
  return getDistance(a.latitude, a.longitude, b.latitude, b.longitude);
}

/** Whether latitude and longitude are finite and in range. */
export function isPosition({ latitude, longitude }: LatLng): boolean {
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;
}

/** Initial great-circle bearing from point 1 to point 2, in [0, 360). */
export function getBearing(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const fromLat = lat1 * RAD_PER_DEG;
  const toLat = lat2 * RAD_PER_DEG;
  const dLng = (lng2 - lng1) * RAD_PER_DEG;
  const y = Math.sin(dLng) * Math.cos(toLat);
  const x =
    Math.cos(fromLat) * Math.sin(toLat) - Math.sin(fromLat) * Math.cos(toLat) * Math.cos(dLng);
  return (Math.atan2(y, x) * DEG_PER_RAD + 360) % 360;
}

/** The position reached along a great circle. */
export function destinationPoint(
  lat: number,
  lng: number,
  bearingDeg: number,
  distanceM: number,
): LatLng {
  const angle = distanceM / EARTH_RADIUS_M;
  const fromLat = lat * RAD_PER_DEG;
  const bearing = bearingDeg * RAD_PER_DEG;
  const sinToLat = clampToUnit(
    Math.sin(fromLat) * Math.cos(angle) + Math.cos(fromLat) * Math.sin(angle) * Math.cos(bearing),
  );
  const dLng = Math.atan2(
    Math.sin(bearing) * Math.sin(angle) * Math.cos(fromLat),
    Math.cos(angle) - Math.sin(fromLat) * sinToLat,
  );
  return {
    latitude: Math.asin(sinToLat) * DEG_PER_RAD,
    longitude: wrapLongitude(lng + dLng * DEG_PER_RAD),
  };
}

/** A closed ring around a point, as [longitude, latitude] pairs for the map. */
export function circleRing(
  lat: number,
  lng: number,
  radiusM: number,
  segments = 64,
): [longitude: number, latitude: number][] {
  return Array.from({ length: segments + 1 }, (_, i) => {
    const bearing = (i / segments) * 360;
    const point = destinationPoint(lat, lng, bearing, radiusM);
    // Longitudes continue past 180°: a jump to -180° would be drawn around the whole Earth.
    return [lng + wrapLongitude(point.longitude - lng), point.latitude];
  });
}

function clampToUnit(sine: number): number {
  return Math.max(-1, Math.min(1, sine));
}
