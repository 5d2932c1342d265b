/** Windows lower than this (landscape phones) use layouts with columns. */
export const LOW_WINDOW_PX = 480;

/** True for landscape phones, but not for small windows that are nearly square. */
export function isLowWindow({ width, height }: { width: number; height: number }): boolean {
  return height < LOW_WINDOW_PX && width >= LOW_WINDOW_PX;
}
