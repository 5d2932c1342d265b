/** A selection in a row of tiles; each one is a new record, so that equal ones are two. */
export interface ButtonGroupPulse {
  /** The tile selected before, or -1. */
  from: number;
  to: number;
}

/** Whether a tile is pushed aside by its neighbour's bump. */
export function isSqueezed(index: number, { from, to }: ButtonGroupPulse): boolean {
  return index !== from && Math.abs(to - index) === 1;
}
