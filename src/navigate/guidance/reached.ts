/** Largest position error at which an arrival counts. */
const MAX_SIGMA_M = 7;

/** Whether the user has reached the target; only possible if they started away from it. */
export interface Progress {
  /** The user was away from the target at the start; null before the first update. */
  startedOutside: boolean | null;
  hasReached: boolean;
}

export const INITIAL_PROGRESS: Progress = { startedOutside: null, hasReached: false };

/** The target is reached within `nearM` or, if larger, the error of the positions. */
export function nextProgress(
  before: Progress,
  { distanceM, sigmaM, nearM }: { distanceM: number; sigmaM: number; nearM: number },
): Progress {
  const isNear = distanceM <= Math.max(nearM, sigmaM);
  const startedOutside = before.startedOutside ?? !isNear;
  const hasReached = before.hasReached || (startedOutside && isNear && sigmaM <= MAX_SIGMA_M);
  return { startedOutside, hasReached };
}
