import { RAD_PER_DEG } from "@/geo/geodesy";

/** Side of the square in which the dial is drawn, before it is scaled to the screen. */
export const CANVAS_SIZE = 408;
export const CENTER = CANVAS_SIZE / 2;
/** Ring of the pins, the sun, the moon and the wind. */
export const PIN_RING_RADIUS = 198;
/** Ring of a sun, moon or wind chip that makes way for a pin. */
export const COLLISION_ORBIT_RADIUS = 211;
/** Side of such a chip. */
export const CHIP_SIZE = 30;
export const DIAL_REACH = COLLISION_ORBIT_RADIUS + CHIP_SIZE / 2;

/** A point of the square, by its angle from the dial's north. */
export function polar(angleDeg: number, radius: number): { x: number; y: number } {
  "worklet";
  const angle = (angleDeg - 90) * RAD_PER_DEG;
  return { x: CENTER + radius * Math.cos(angle), y: CENTER + radius * Math.sin(angle) };
}
