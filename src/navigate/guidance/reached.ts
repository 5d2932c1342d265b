/** A position this bad proves no arrival. */
const MAX_SIGMA_M = 7;

/** Whether the user has come to the target, rather than been there from the start. */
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
