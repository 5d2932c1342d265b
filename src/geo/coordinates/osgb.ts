/*
 * Converts WGS84 degrees to metres on the National Grid and back. On the way in, a position
 * becomes Cartesian metres, is shifted to the other datum, turns into angles on the Airy ellipsoid
 * and is then projected; the way back takes the same steps in reverse. Angles are radians between
 * the steps, and the two outer functions convert from and to degrees. The extent of the grid isn't
 * checked here, so positions far from Britain also give numbers.
 */
import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/*
 * The Ordnance Survey's published method: a seven-parameter datum shift, then the Transverse Mercator
 * projection of the National Grid. Variables are named as in its formulas.
 */

export interface GridPosition {
  easting: number;
  northing: number;
}

/**
 * Semi-axes in metres: equatorial, then polar.
 */
interface Ellipsoid {
  a: number;
  b: number;
}

type Cartesian = readonly [x: number, y: number, z: number];

const WGS84: Ellipsoid = { a: 6378137, b: 6356752.314245 };
const AIRY_1830: Ellipsoid = { a: 6377563.396, b: 6356256.909 };

const RAD_PER_ARCSEC = RAD_PER_DEG / 3600;
/** From WGS84 to OSGB36. The reverse has all signs inverted. */
const SHIFT_M: Cartesian = [-446.448, 125.157, -542.06];
const SHIFT_SCALE = 20.4894e-6;
const SHIFT_ROTATION_ARCSEC: Cartesian = [-0.1502, -0.247, -0.8421];

const F0 = 0.9996012717;
const LAT0 = 49 * RAD_PER_DEG;
const LNG0 = -2 * RAD_PER_DEG;
/**
 * The projection's origin at 49° N, 2° W gets these coordinates instead of 0, 0, so that places up
 * to 400 km west of it still have positive eastings.
 */
const E0 = 400_000;
const N0 = -100_000;
const E2 = 1 - AIRY_1830.b ** 2 / AIRY_1830.a ** 2;
const N = (AIRY_1830.a - AIRY_1830.b) / (AIRY_1830.a + AIRY_1830.b);

export function toOsgbEastingNorthing(latitude: number, longitude: number): GridPosition {
  const wgs84 = toCartesian(latitude * RAD_PER_DEG, longitude * RAD_PER_DEG, WGS84);
  const [lat, lng] = fromCartesian(helmert(wgs84, 1), AIRY_1830);
  return projectOsgb36(lat, lng);
}

export function fromOsgbEastingNorthing(easting: number, northing: number): LatLng {
  // This LatLng holds radians, unlike the one returned below.
  const osgb36 = unprojectOsgb36(easting, northing);
  const airy = toCartesian(osgb36.latitude, osgb36.longitude, AIRY_1830);
  const [lat, lng] = fromCartesian(helmert(airy, -1), WGS84);
  return { latitude: lat * DEG_PER_RAD, longitude: lng * DEG_PER_RAD };
}

function toCartesian(lat: number, lng: number, { a, b }: Ellipsoid): Cartesian {
  const e2 = 1 - b ** 2 / a ** 2;
  const nu = a / Math.sqrt(1 - e2 * Math.sin(lat) ** 2);
  return [
    nu * Math.cos(lat) * Math.cos(lng),
    nu * Math.cos(lat) * Math.sin(lng),
    nu * (1 - e2) * Math.sin(lat),
  ];
}

/**
 * The rotations are so small that the angles replace their sines. Inverting the signs is thus a
 * close inverse, not an exact one. The scale k is 1.0000204894 with sign 1 and 0.9999795106 with
 * sign -1.
 */
function helmert([x, y, z]: Cartesian, sign: 1 | -1): Cartesian {
  const [tx, ty, tz] = SHIFT_M.map((shift) => sign * shift) as unknown as Cartesian;
  const [rx, ry, rz] = SHIFT_ROTATION_ARCSEC.map(
    (rotation) => sign * rotation * RAD_PER_ARCSEC,
  ) as unknown as Cartesian;
  const k = 1 + sign * SHIFT_SCALE;
  return [tx + k * x - rz * y + ry * z, ty + rz * x + k * y - rx * z, tz - ry * x + rx * y + k * z];
}

/** One iteration of Bowring's method, without height. */
function fromCartesian([x, y, z]: Cartesian, { a, b }: Ellipsoid): [lat: number, lng: number] {
  const e2 = (a ** 2 - b ** 2) / a ** 2;
  const secondE2 = (a ** 2 - b ** 2) / b ** 2;
  const p = Math.hypot(x, y);
  const tanBeta = ((b * z) / (a * p)) * (1 + (secondE2 * b) / Math.hypot(p, z));
  const cosBeta = 1 / Math.sqrt(1 + tanBeta ** 2);
  const sinBeta = tanBeta * cosBeta;
  const lat = Math.atan2(z + secondE2 * b * sinBeta ** 3, p - e2 * a * cosBeta ** 3);
  return [lat, Math.atan2(y, x)];
}

/**
 * Metres along the central meridian from 49° N, scaled by F0: zero at that latitude and negative
 * south of it.
 */
function meridionalArc(lat: number): number {
  const n2 = N ** 2;
  const n3 = N ** 3;
  const minus = lat - LAT0;
  const plus = lat + LAT0;
  return (
    AIRY_1830.b *
    F0 *
    ((1 + N + (5 / 4) * n2 + (5 / 4) * n3) * minus -
      (3 * N + 3 * n2 + (21 / 8) * n3) * Math.sin(minus) * Math.cos(plus) +
      ((15 / 8) * n2 + (15 / 8) * n3) * Math.sin(2 * minus) * Math.cos(2 * plus) -
      (35 / 24) * n3 * Math.sin(3 * minus) * Math.cos(3 * plus))
  );
}

/**
 * Radii of curvature east-west (nu) and north-south (rho). Both already include F0, so the series
 * that use them must not apply it again.
 */
function curvature(lat: number): { nu: number; rho: number; eta2: number } {
  const w = 1 - E2 * Math.sin(lat) ** 2;
  const nu = (AIRY_1830.a * F0) / Math.sqrt(w);
  const rho = (AIRY_1830.a * F0 * (1 - E2)) / w ** 1.5;
  return { nu, rho, eta2: nu / rho - 1 };
}

/** Converts OSGB36 radians to grid metres. */
export function projectOsgb36(lat: number, lng: number): GridPosition {
  const { nu, rho, eta2 } = curvature(lat);
  const sin = Math.sin(lat);
  const cos = Math.cos(lat);
  const t2 = Math.tan(lat) ** 2;
  const t4 = t2 ** 2;
  // Radians east of the central meridian. Easting uses odd powers of it and northing even ones, so
  // points equally far east and west share a northing.
  const d = lng - LNG0;

  const I = meridionalArc(lat) + N0;
  const II = (nu / 2) * sin * cos;
  const III = (nu / 24) * sin * cos ** 3 * (5 - t2 + 9 * eta2);
  const IIIA = (nu / 720) * sin * cos ** 5 * (61 - 58 * t2 + t4);
  const IV = nu * cos;
  const V = (nu / 6) * cos ** 3 * (nu / rho - t2);
  const VI = (nu / 120) * cos ** 5 * (5 - 18 * t2 + t4 + 14 * eta2 - 58 * t2 * eta2);
  return {
    easting: E0 + IV * d + V * d ** 3 + VI * d ** 5,
    northing: I + II * d ** 2 + III * d ** 4 + IIIA * d ** 6,
  };
}

/** Converts grid metres to OSGB36 radians. */
export function unprojectOsgb36(easting: number, northing: number): LatLng {
  let lat = LAT0;
  let arc = 0;
  // Finds the latitude on the central meridian that has this northing. The first round starts with
  // an arc of zero: for 771,250 it adds 871,250 / 6,375,020 radians and reaches about 56.83°.
  // Later rounds correct the rest until it is below 0.01 mm. NaN ends the loop, since its
  // comparison is false.
  do {
    lat += (northing - N0 - arc) / (AIRY_1830.a * F0);
    arc = meridionalArc(lat);
  } while (Math.abs(northing - N0 - arc) >= 0.00001);

  const { nu, rho, eta2 } = curvature(lat);
  const tan = Math.tan(lat);
  const t2 = tan ** 2;
  const t4 = t2 ** 2;
  const t6 = t2 ** 3;
  const sec = 1 / Math.cos(lat);
  // Metres from the central meridian, not radians as in projectOsgb36.
  const d = easting - E0;

  const VII = tan / (2 * rho * nu);
  const VIII = (tan / (24 * rho * nu ** 3)) * (5 + 3 * t2 + eta2 - 9 * t2 * eta2);
  const IX = (tan / (720 * rho * nu ** 5)) * (61 + 90 * t2 + 45 * t4);
  const X = sec / nu;
  const XI = (sec / (6 * nu ** 3)) * (nu / rho + 2 * t2);
  const XII = (sec / (120 * nu ** 5)) * (5 + 28 * t2 + 24 * t4);
  const XIIA = (sec / (5040 * nu ** 7)) * (61 + 662 * t2 + 1320 * t4 + 720 * t6);
  return {
    latitude: lat - VII * d ** 2 + VIII * d ** 4 - IX * d ** 6,
    longitude: LNG0 + X * d - XI * d ** 3 + XII * d ** 5 - XIIA * d ** 7,
  };
}
