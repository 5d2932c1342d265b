const AUTO_COLLAPSE_MIN_MS = 5000;

const BASE_MS = 2000;
const MS_PER_WEIGHT = 60;
/** Kana, ideographs and Hangul syllables take longer to read than letters. */
const DENSE = /[\u3040-\u30ff\u3400-\u9fff\uac00-\ud7af]/;
const DENSE_WEIGHT = 2.5;

/** Reading time of a message, after which its banner collapses. */
export function autoCollapseDelayMs(message: string): number {
  let weight = 0;
  for (const character of message) weight += DENSE.test(character) ? DENSE_WEIGHT : 1;
  return Math.max(AUTO_COLLAPSE_MIN_MS, BASE_MS + MS_PER_WEIGHT * weight);
}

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
