import type { MagneticField } from "@/platform/magnetometer";

/** Range of the Earth's magnetic field. Other strengths mean interference. */
export const INTERFERENCE_UT_MIN = 18;
export const INTERFERENCE_UT_MAX = 70;

/** In µT; null for an invalid reading. */
export function fieldStrength({ x, y, z }: MagneticField): number | null {
  const strengthUt = Math.sqrt(x * x + y * y + z * z);
  return Number.isFinite(strengthUt) ? strengthUt : null;
}

export function isInterference(
  strengthUt: number | null,
  minUt = INTERFERENCE_UT_MIN,
  maxUt = INTERFERENCE_UT_MAX,
): boolean {
  return strengthUt !== null && (strengthUt < minUt || strengthUt > maxUt);
}
