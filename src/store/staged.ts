import type { LatLng } from "@/geo/types";
import type { Pin, PinGroup, PinSortMode, Trail, WeatherSnapshot } from "./types";

/** A staged screen for screenshots, with its data. */
export interface ScreenshotFixture {
  id: string;
  /** In English. */
  devLabel: string;
  route: "/navigate" | "/(tabs)/compass" | "/(tabs)/home";
  params?: { pinId: string } | { rallyId: string; memberUid: string };
  buildPins: () => Pin[];
  buildGroups?: () => PinGroup[];
  buildWeather?: () => WeatherSnapshot;
  /** A simulated rally member. */
  buildLiveTarget?: () => Pin & { avatarUri: string | null; avatarIcon: string };
  buildTrail?: () => Trail;
  /** `headingDeg` is a true heading. */
  fix: LatLng & { accuracyM: number; speedMps: number; headingDeg: number };
  /** Local time, as "12:48". */
  frozenClock: string;
  /** Overrides settings and the initial state of the screen. */
  display: {
    showEta?: boolean;
    viewMode?: "arrow" | "trail";
    trailDestination?: "start" | "end";
    showCompassPins?: boolean;
    highDetailDial?: boolean;
    showSunMoon?: boolean;
    weatherChip?: boolean;
    lockedBearingDeg?: number;
    weatherSheet?: boolean;
    weatherSlot2?: "uv";
    weatherSlot3?: "humidity";
    placeName?: string;
    pinSortMode?: PinSortMode;
    liveTargetAgeMs?: number;
  };
  requires: { preciseDistances?: boolean };
}

interface Stage {
  stagedFields: object | null;
}

let last: { state: Stage; shown: Stage } | null = null;

/**
 * The state for screens, in which fields of a fixture or of the mock data replace the user's own. Code
 * that stores, backs up, records or shares data reads the real state.
 */
export function asShown<State extends Stage>(state: State): State {
  if (!state.stagedFields) return state;
  if (last?.state !== state) last = { state, shown: { ...state, ...state.stagedFields } };
  return last.shown as State;
}
