/** Heights and pressures of the international standard atmosphere. */
const SCALE_HEIGHT_M = 44330;
const EXPONENT = 5.255;
const STANDARD_PRESSURE_HPA = 1013.25;

/** Metres above sea level, for the pressure that the sea has at the time. */
export function pressureToAltitudeMsl(pressureHpa: number, seaLevelHpa: number): number {
  return SCALE_HEIGHT_M * (1 - (pressureHpa / seaLevelHpa) ** (1 / EXPONENT));
}

/** The pressure at sea level that gives a known altitude its pressure. */
export function computeReferencePressure(pressureHpa: number, altitudeM: number): number {
  return pressureHpa / (1 - altitudeM / SCALE_HEIGHT_M) ** EXPONENT;
}

/** How far a place with the reference pressure lies above this one, in metres. */
export function pressureDeltaToMeters(
  nowHpa: number,
  referenceHpa: number,
  seaLevelHpa = STANDARD_PRESSURE_HPA,
): number {
  return (referenceHpa - nowHpa) * (-SCALE_HEIGHT_M / (EXPONENT * seaLevelHpa));
}
