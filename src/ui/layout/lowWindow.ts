/** Windows lower than this (landscape phones) use layouts with columns. */
export const LOW_WINDOW_PX = 480;

/** True for landscape phones. */
export function isLowWindow({ width, height }: { width: number; height: number }): boolean {
  return height < LOW_WINDOW_PX && width > height;
}
