import { DEG_PER_RAD, RAD_PER_DEG } from "./geodesy";
import { WMM2025, WMM_EPOCH_YEAR, WMM_MAX_DEGREE } from "./wmm2025";

/** East and west are undefined at the poles. */
const MAX_LATITUDE_DEG = 89.999;

/**
 * Degrees from true to magnetic north, east positive, from the World Magnetic Model at sea level
 * of a spherical Earth. Within a few tenths of a degree of the ellipsoidal result.
 */
export function getMagneticDeclination(
  latitude: number,
  longitude: number,
  year = dateToDecimalYear(),
): number {
  const clampedLat = Math.max(-MAX_LATITUDE_DEG, Math.min(MAX_LATITUDE_DEG, latitude));
  const colatitude = Math.PI / 2 - clampedLat * RAD_PER_DEG;
  const lng = longitude * RAD_PER_DEG;
  const sinColat = Math.sin(colatitude);
  const { p, dp } = legendre(colatitude);
  const years = year - WMM_EPOCH_YEAR;
  let north = 0;
  let east = 0;
  for (const [n, m, g0, h0, gPerYear, hPerYear] of WMM2025) {
    const g = g0 + gPerYear * years;
    const h = h0 + hPerYear * years;
    const cos = Math.cos(m * lng);
    const sin = Math.sin(m * lng);
    north += (g * cos + h * sin) * dp[n]![m]!;
    east += (m / sinColat) * (g * sin - h * cos) * p[n]![m]!;
  }
  return Math.atan2(east, north) * DEG_PER_RAD;
}

/** The year as a decimal number, such as 2025.5 for the middle of 2025, in local time. */
export function dateToDecimalYear(date = new Date()): number {
  const year = date.getFullYear();
  const start = new Date(year, 0, 1).getTime();
  const end = new Date(year + 1, 0, 1).getTime();
  return year + (date.getTime() - start) / (end - start);
}

/** Schmidt semi-normalised Legendre functions of cos θ, by degree and order, and their derivatives. */
function legendre(theta: number): { p: number[][]; dp: number[][] } {
  const cos = Math.cos(theta);
  const sin = Math.sin(theta);
  const p = [[1]];
  const dp = [[0]];
  for (let n = 1; n <= WMM_MAX_DEGREE; n++) {
    const [p1, dp1] = [p[n - 1]!, dp[n - 1]!];
    const [p2, dp2] = [p[n - 2], dp[n - 2]];
    const row: number[] = [];
    const dRow: number[] = [];
    for (let m = 0; m < n; m++) {
      const d = Math.sqrt(n * n - m * m);
      const a = (2 * n - 1) / d;
      const b = Math.sqrt((n - 1) ** 2 - m * m) / d;
      row[m] = a * cos * p1[m]! - b * (p2?.[m] ?? 0);
      dRow[m] = a * (cos * dp1[m]! - sin * p1[m]!) - b * (dp2?.[m] ?? 0);
    }
    const k = n === 1 ? 1 : Math.sqrt((2 * n - 1) / (2 * n));
    row[n] = k * sin * p1[n - 1]!;
    dRow[n] = k * (cos * p1[n - 1]! + sin * dp1[n - 1]!);
    p.push(row);
    dp.push(dRow);
  }
  return { p, dp };
}
