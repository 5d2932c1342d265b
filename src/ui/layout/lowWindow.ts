/** Less high than this, as on a phone held sideways, things stand beside each other. */
export const LOW_WINDOW_PX = 480;

/** There is room for things beside each other, and none below. */
export function isLowWindow({ width, height }: { width: number; height: number }): boolean {
  return height < LOW_WINDOW_PX && width > height;
}
