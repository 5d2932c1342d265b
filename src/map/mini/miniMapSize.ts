/** A square that fills the width, but no more than half of the window's height. */
export function miniMapSize(width: number, windowHeight: number): number {
  return width > 0 ? Math.min(width, windowHeight / 2) : 0;
}
