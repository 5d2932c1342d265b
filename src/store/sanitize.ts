import { legacyCompassPinRangeM } from "@/geo/compassPinRange";
import { resolveUnitSystem } from "@/geo/units";
import { sanitizeWeatherSlots } from "@/rules/weatherSlots";
import {
  DEV_ARRIVAL_FLOOR_DEFAULT_M,
  DEV_ARROW_HANDOFF_DEFAULT_DEG,
  type StateFields,
} from "./fields";
import type { LegacyMembers } from "./readEntries";
import type { TrophyUnlock } from "./types";

/** Repairs a freshly loaded state and brings forward what early releases stored in other forms. */
export function sanitizeLoadedState<S extends StateFields>(state: S, legacy: LegacyMembers): S {
  const { badges, compassPinRange } = legacy;
  const oldTrophies =
    typeof badges === "object" && badges !== null ? (badges as Record<string, TrophyUnlock>) : {};
  const range =
    typeof compassPinRange === "string"
      ? legacyCompassPinRangeM(compassPinRange, resolveUnitSystem(state.unitSystem))
      : undefined;
  return {
    ...state,
    trophies:
      Object.keys(oldTrophies).length > 0 ? { ...oldTrophies, ...state.trophies } : state.trophies,
    compassPinRangeM: range === undefined ? state.compassPinRangeM : range,
    ...sanitizeWeatherSlots(state.weatherSlot2, state.weatherSlot3),
    devArrivalFloorM: DEV_ARRIVAL_FLOOR_DEFAULT_M,
    devArrowHandoffDeg: DEV_ARROW_HANDOFF_DEFAULT_DEG,
    devRadarStartRatePct: 0,
  };
}
