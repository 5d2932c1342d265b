/** With a larger error, an arrival isn't certain. */
const MAX_SIGMA_M = 7;

/** Whether the user has reached the target on this visit, having started away from it. */
export interface Progress {
  /** Null until the first reading. */
  startedOutside: boolean | null;
  hasReached: boolean;
}

export const NO_WAY_GONE: Progress = { startedOutside: null, hasReached: false };

/** `nearM` is the least distance that counts as away from the target. */
export function nextProgress(
  before: Progress,
  { distanceM, sigmaM, nearM }: { distanceM: number; sigmaM: number; nearM: number },
): Progress {
  const isNear = distanceM <= Math.max(nearM, sigmaM);
  const startedOutside = before.startedOutside ?? !isNear;
  const hasReached = before.hasReached || (startedOutside && isNear && sigmaM <= MAX_SIGMA_M);
  return { startedOutside, hasReached };
}
