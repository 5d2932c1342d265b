/** A selection in a row of tiles. Each selection is a new object. */
export interface ButtonGroupPulse {
  /** Index of the previous selection, or -1. */
  from: number;
  to: number;
}

/** Whether a tile is squeezed by its neighbour's animation. */
export function isSqueezed(index: number, { from, to }: ButtonGroupPulse): boolean {
  return index !== from && Math.abs(to - index) === 1;
}
