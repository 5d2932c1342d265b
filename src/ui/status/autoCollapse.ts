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
