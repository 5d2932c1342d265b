import { PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";

const MAX_HALF_DEG = 45;

/** Along the ring, as far to both sides of a bearing as the pin may really lie. */
export function uncertaintyArcPath(bearingDeg: number, sigmaDeg: number): string {
  const half = Math.min(sigmaDeg, MAX_HALF_DEG);
  const from = polar(bearingDeg - half, PIN_RING_RADIUS);
  const to = polar(bearingDeg + half, PIN_RING_RADIUS);
  const radius = PIN_RING_RADIUS;
  return `M ${from.x} ${from.y} A ${radius} ${radius} 0 0 1 ${to.x} ${to.y}`;
}
