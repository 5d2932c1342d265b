/** Upward travel, in px, that collapses a banner. */
export const SWIPE_COLLAPSE_DY = 24;

const CLAIM_DY = 8;
const FLICK_SPEED = 500;

/** Whether a finger that has moved this far is swiping the banner up. */
export function isBannerSwipe(dx: number, dy: number): boolean {
  "worklet";
  return dy < -CLAIM_DY && Math.abs(dy) > Math.abs(dx);
}

/** Whether letting go here collapses the banner; the speed is in px per second, downward positive. */
export function swipeCollapses(dy: number, speedY: number): boolean {
  "worklet";
  return dy < -SWIPE_COLLAPSE_DY || speedY < -FLICK_SPEED;
}
