/** Constants of the international standard atmosphere. */
const SCALE_HEIGHT_M = 44330;
const EXPONENT = 5.255;
const STANDARD_PRESSURE_HPA = 1013.25;

/** Altitude above mean sea level, in metres. */
export function pressureToAltitudeMsl(pressureHpa: number, seaLevelHpa: number): number {
  return SCALE_HEIGHT_M * (1 - (pressureHpa / seaLevelHpa) ** (1 / EXPONENT));
}

/** The pressure at sea level, from the pressure at a known altitude. */
export function computeReferencePressure(pressureHpa: number, altitudeM: number): number {
  return pressureHpa / (1 - altitudeM / SCALE_HEIGHT_M) ** EXPONENT;
}

/** Height of the reference pressure above the current pressure, in metres. */
export function pressureDeltaToMeters(
  nowHpa: number,
  referenceHpa: number,
  seaLevelHpa = STANDARD_PRESSURE_HPA,
): number {
  return (referenceHpa - nowHpa) * (-SCALE_HEIGHT_M / (EXPONENT * seaLevelHpa));
}
