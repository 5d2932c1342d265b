import type { LatLng } from "./types";

/** The Earth is a sphere of one radius everywhere but on the Ordnance Survey grid. */
export const EARTH_RADIUS_M = 6_371_000;

export const RAD_PER_DEG = Math.PI / 180;
export const DEG_PER_RAD = 180 / Math.PI;

/** Any longitude, brought into [-180, 180). */
export function wrapLongitude(longitude: number): number {
  return ((((longitude + 180) % 360) + 360) % 360) - 180;
}

/** Great-circle distance in metres. Runs for every pin on every fix: it allocates nothing. */
export function getDistance(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const sinLat = Math.sin(((lat2 - lat1) * RAD_PER_DEG) / 2);
  const sinLng = Math.sin(((lng2 - lng1) * RAD_PER_DEG) / 2);
  const a =
    sinLat * sinLat + Math.cos(lat1 * RAD_PER_DEG) * Math.cos(lat2 * RAD_PER_DEG) * sinLng * sinLng;
  // Rounding takes `a` past 1 for some points on opposite sides of the Earth.
  return 2 * EARTH_RADIUS_M * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)));
}

export function distanceBetween(a: LatLng, b: LatLng): number {
  return getDistance(a.latitude, a.longitude, b.latitude, b.longitude);
}

/** Finite numbers that name a place on the Earth. */
export function isPosition({ latitude, longitude }: LatLng): boolean {
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;
}

/** Bearing at the start of the great circle from point 1 to point 2, in [0, 360). */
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
    const { latitude, longitude } = destinationPoint(lat, lng, (i / segments) * 360, radiusM);
    // Past 180° it runs on: a jump to the other side would be drawn round the Earth.
    return [lng + wrapLongitude(longitude - lng), latitude];
  });
}

function clampToUnit(sine: number): number {
  return Math.max(-1, Math.min(1, sine));
}
