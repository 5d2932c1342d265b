/*
 * Repairs a freshly loaded state by writing into the object it is given. `sanitizeLoadedState`
 * first drops guesses without a target, then derives the trophies from the guesses that are left,
 * so these two steps must keep their order. Members of early versions are read, deleted and
 * carried over into the current fields.
 */
import { legacyCompassPinRangeM } from "@/geo/compassPinRange";
import { resolveUnitSystem } from "@/geo/units";
import { isRecord } from "@/lib/isRecord";
import { isCountryId, isKnownLandmarkId } from "@/rules/guessTargets";
import { evaluateTrophies } from "@/rules/trophies";
import { sanitizeWeatherSlots } from "@/rules/weatherSlots";
import {
  DEV_ARRIVAL_FLOOR_DEFAULT_M,
  DEV_ARROW_HANDOFF_DEFAULT_DEG,
  type StateFields,
} from "./fields";
import { keepWhere } from "./records";
import type { Guess, TrophyUnlock } from "./types";

/** Fields of early versions that the stored state may still have. */
export interface LegacyMembers {
  badges?: unknown;
  compassPinRange?: unknown;
}

type Trophies = Record<string, TrophyUnlock>;

/** Drops guesses whose target no longer exists. */
function guessesWithTarget({ guesses, pins, trashedPins }: StateFields): Guess[] {
  // Pins in the trash count too, so trashing a pin doesn't cost its guesses at the next load.
  const pinIds = new Set([...pins, ...trashedPins].map(({ id }) => id));
  return keepWhere(
    guesses,
    ({ pinId }) => pinIds.has(pinId) || isKnownLandmarkId(pinId) || isCountryId(pinId),
  );
}

/** Adds trophies earned by guesses from before the trophy existed. Trophies are never removed. */
export function withEarnedTrophies(trophies: Trophies, guesses: readonly Guess[]): Trophies {
  // With trophy a held and both a and b earned, b alone is added; a keeps its unlock time.
  const missing = evaluateTrophies(guesses).filter((id) => !(id in trophies));
  if (missing.length === 0) return trophies;
  const unlockedAt = Date.now();
  return { ...trophies, ...Object.fromEntries(missing.map((id) => [id, { unlockedAt }])) };
}

/** Repairs a loaded state in place and converts data of early versions. */
export function sanitizeLoadedState(state?: StateFields & LegacyMembers): void {
  if (!state) return;
  state.guesses = guessesWithTarget(state);
  const { badges, compassPinRange } = state;
  delete state.badges;
  delete state.compassPinRange;
  // The spread order matters: a trophy found in both places keeps the entry from `trophies`.
  const trophies = isRecord(badges)
    ? { ...(badges as Trophies), ...state.trophies }
    : state.trophies;
  state.trophies = withEarnedTrophies(trophies, state.guesses);
  if (typeof compassPinRange === "string") {
    const range = legacyCompassPinRangeM(compassPinRange, resolveUnitSystem(state.unitSystem));
    if (range !== undefined) state.compassPinRangeM = range;
  }
  Object.assign(state, sanitizeWeatherSlots(state.weatherSlot2, state.weatherSlot3));
  // These three start from fixed values at each load, whatever was stored.
  state.devArrivalFloorM = DEV_ARRIVAL_FLOOR_DEFAULT_M;
  state.devArrowHandoffDeg = DEV_ARROW_HANDOFF_DEFAULT_DEG;
  state.devRadarStartRatePct = 0;
}
