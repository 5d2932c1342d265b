/** The category badge of a photo: about a third of it, but always readable and never large. */
export function badgeSize(photoSize: number): number {
  return Math.min(56, Math.max(20, Math.round(photoSize * 0.35)));
}
