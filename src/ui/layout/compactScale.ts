/** By how much controls shrink on a window lower than the reference. */
export function compactScale(windowHeight: number, referenceHeight = 750, floor = 0.8): number {
  if (windowHeight >= referenceHeight) return 1;
  return Math.max(floor, windowHeight / referenceHeight);
}
