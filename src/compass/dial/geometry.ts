import { RAD_PER_DEG } from "@/geo/geodesy";

/** The dial is drawn in a square of this side, and scaled as a whole to the room it has. */
export const CANVAS_SIZE = 408;
export const CENTER = CANVAS_SIZE / 2;
/** Pins, the sun and the moon stand on this ring. */
export const PIN_RING_RADIUS = 198;
/** How far a chip may reach out that makes way for a pin. */
export const DIAL_REACH = 226;

/** A point of the square, by its angle from the dial's north. */
export function polar(angleDeg: number, radius: number): { x: number; y: number } {
  "worklet";
  const angle = (angleDeg - 90) * RAD_PER_DEG;
  return { x: CENTER + radius * Math.cos(angle), y: CENTER + radius * Math.sin(angle) };
}
