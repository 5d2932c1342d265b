import { LANDMARKS } from "@/game/landmarks/landmarks";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { effectiveSortMode, sortPins } from "@/pins/home/arrangePins";
import type { ListedPin } from "@/pins/list/listItems";
import {
  getOverallStats,
  guessesByTarget,
  isTargetLockedToday,
  type ScoredGuess,
} from "@/rules/guessStats";
import { isCountryId, isLandmarkId } from "@/rules/guessTargets";
import type { Pin, PinSortMode, Trail } from "@/store/types";

/** Own pins may be guessed as often as one likes, all others once a day. */
export function isDailyLimited(targetId: string): boolean {
  return isLandmarkId(targetId) || isCountryId(targetId);
}

/** 500 ft: from nearer than this one sees the place, and a fix hardly tells its direction. */
export const GUESS_MIN_DISTANCE_M = 152.4;

interface Order {
  mode: PinSortMode;
  position: LatLng | null;
  language: string;
}

/** The user's lasting places; a trail has no one direction. */
export function ownTargets(
  pins: readonly Pin[],
  trails: Readonly<Record<string, Trail>>,
  { mode, position, language }: Order,
): readonly Pin[] {
  const lasting = pins.filter(({ id, expiresAt }) => expiresAt == null && !(id in trails));
  return sortPins(lasting, effectiveSortMode(mode, position), position, language);
}

/** Nobody has marked them, so that there are no latest ones: else they stand by name. */
export function famousTargets({ mode, position, language }: Order): readonly ListedPin[] {
  const places = LANDMARKS.map((landmark) => ({ ...landmark, unseen: false }));
  const isByDistance = effectiveSortMode(mode, position) === "nearby";
  return sortPins(places, isByDistance ? "nearby" : "name", position, language);
}

/** The mean of each target's guesses, in whole percent. */
export function scoresByTarget(guesses: readonly ScoredGuess[]): Map<string, number> {
  return new Map(
    [...guessesByTarget(guesses)].map(([id, own]) => [
      id,
      Math.round(getOverallStats(own).averageScore),
    ]),
  );
}

/** Why a target can't be guessed just now. */
export type Obstacle = "alreadyPlayed" | "tooClose";

export function obstacleTo(
  target: LatLng & { id: string },
  guesses: readonly ScoredGuess[],
  position: LatLng | null,
  now: number,
): Obstacle | null {
  if (isDailyLimited(target.id) && isTargetLockedToday(guesses, target.id, now))
    return "alreadyPlayed";
  const isNear = position !== null && distanceBetween(position, target) < GUESS_MIN_DISTANCE_M;
  return isNear ? "tooClose" : null;
}
