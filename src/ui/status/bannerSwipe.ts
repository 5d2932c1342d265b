/** Upward travel, in px, that collapses a banner. */
export const SWIPE_COLLAPSE_DY = 24;

const CLAIM_DY = 8;
const FLICK_SPEED = 500;

/** Whether this movement is an upward swipe. */
export function isBannerSwipe(dx: number, dy: number): boolean {
  "worklet";
  return dy < -CLAIM_DY && Math.abs(dy) > Math.abs(dx);
}

/** Whether a release collapses the banner. Speed in px per second, positive downwards. */
export function swipeCollapses(dy: number, speedY: number): boolean {
  "worklet";
  return dy < -SWIPE_COLLAPSE_DY || speedY < -FLICK_SPEED;
}
