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

/** Whether a target can be guessed only once a day; own pins have no limit. */
export function isDailyLimited(targetId: string): boolean {
  return isLandmarkId(targetId) || isCountryId(targetId);
}

/** 500 ft. Nearer targets are visible, and the position's error makes their bearing unsure. */
export const GUESS_MIN_DISTANCE_M = 152.4;

interface Order {
  mode: PinSortMode;
  position: LatLng | null;
  language: string;
}

/** The user's permanent pins without trails. */
export function ownTargets(
  pins: readonly Pin[],
  trails: Readonly<Record<string, Trail>>,
  { mode, position, language }: Order,
): readonly Pin[] {
  const lasting = pins.filter(
    ({ id, expiresAt }) => expiresAt == null && !Object.hasOwn(trails, id),
  );
  return sortPins(lasting, effectiveSortMode(mode, position), position, language);
}

/** By name unless sorted by distance: landmarks have no creation time. */
export function famousTargets({ mode, position, language }: Order): readonly ListedPin[] {
  const places = LANDMARKS.map((landmark) => ({ ...landmark, unseen: false }));
  const isByDistance = effectiveSortMode(mode, position) === "nearby";
  return sortPins(places, isByDistance ? "nearby" : "name", position, language);
}

/** Mean score of each target in percent. */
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
