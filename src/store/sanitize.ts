import { legacyCompassPinRangeM } from "@/geo/compassPinRange";
import { resolveUnitSystem } from "@/geo/units";
import { isCountryId, isKnownLandmarkId } from "@/rules/guessTargets";
import { evaluateTrophies } from "@/rules/trophies";
import { sanitizeWeatherSlots } from "@/rules/weatherSlots";
import {
  DEV_ARRIVAL_FLOOR_DEFAULT_M,
  DEV_ARROW_HANDOFF_DEFAULT_DEG,
  type StateFields,
} from "./fields";
import type { LegacyMembers } from "./readEntries";
import { keepWhere } from "./records";
import type { Guess, TrophyUnlock } from "./types";

type Trophies = Record<string, TrophyUnlock>;

/** Nothing could show or count what was aimed at a place that is gone for good. */
function guessesWithTarget({ guesses, pins, trashedPins }: StateFields): Guess[] {
  const pinIds = new Set([...pins, ...trashedPins].map(({ id }) => id));
  return keepWhere(
    guesses,
    ({ pinId }) => pinIds.has(pinId) || isKnownLandmarkId(pinId) || isCountryId(pinId),
  );
}

/** Together with what the guesses earned before there was such a trophy; none is ever taken back. */
export function withEarnedTrophies(trophies: Trophies, guesses: readonly Guess[]): Trophies {
  const missing = evaluateTrophies(guesses).filter((id) => !(id in trophies));
  if (missing.length === 0) return trophies;
  const unlockedAt = Date.now();
  return { ...trophies, ...Object.fromEntries(missing.map((id) => [id, { unlockedAt }])) };
}

/** Repairs a freshly loaded state and brings forward what early releases stored in other forms. */
export function sanitizeLoadedState<S extends StateFields>(state: S, legacy: LegacyMembers): S {
  const { badges, compassPinRange } = legacy;
  const oldTrophies = typeof badges === "object" && (badges as Trophies | null);
  const guesses = guessesWithTarget(state);
  const range =
    typeof compassPinRange === "string"
      ? legacyCompassPinRangeM(compassPinRange, resolveUnitSystem(state.unitSystem))
      : undefined;
  return {
    ...state,
    guesses,
    trophies: withEarnedTrophies(
      oldTrophies ? { ...oldTrophies, ...state.trophies } : state.trophies,
      guesses,
    ),
    compassPinRangeM: range === undefined ? state.compassPinRangeM : range,
    ...sanitizeWeatherSlots(state.weatherSlot2, state.weatherSlot3),
    devArrivalFloorM: DEV_ARRIVAL_FLOOR_DEFAULT_M,
    devArrowHandoffDeg: DEV_ARROW_HANDOFF_DEFAULT_DEG,
    devRadarStartRatePct: 0,
  };
}
