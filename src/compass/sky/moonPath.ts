/** Illuminated fractions below and above which a new or a full moon is drawn. */
const NEW_MOON = 0.02;
const FULL_MOON = 0.98;

/** The lit part of a moon of this radius around (0, 0): "full", "new", or its outline. */
export function litMoon(radius: number, illumination: number, waxing: boolean): string {
  if (illumination > FULL_MOON) return "full";
  if (illumination < NEW_MOON) return "new";
  const terminator = radius * Math.abs(2 * illumination - 1);
  const edge = waxing ? 1 : 0;
  // The inner edge bulges into the dark half if more than half is lit.
  const back = illumination > 0.5 ? edge : 1 - edge;
  return (
    `M0 ${-radius}A${radius} ${radius} 0 0 ${edge} 0 ${radius}` +
    `A${terminator} ${radius} 0 0 ${back} 0 ${-radius}Z`
  );
}
