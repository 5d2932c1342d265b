import { isCountryId, isLandmarkId } from "@/rules/guessTargets";

/** Own pins may be guessed as often as one likes, all others once a day. */
export function isDailyLimited(targetId: string): boolean {
  return isLandmarkId(targetId) || isCountryId(targetId);
}
