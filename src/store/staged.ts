import type { LatLng } from "@/geo/types";
import type { Pin, PinGroup, PinSortMode, Trail, WeatherSnapshot } from "./types";

/** One picture of the app: a screen, and all that it shows. */
export interface ScreenshotFixture {
  id: string;
  /** In English. */
  devLabel: string;
  route: "/navigate" | "/(tabs)/compass" | "/(tabs)/home";
  params?: { pinId: string } | { rallyId: string; memberUid: string };
  buildPins: () => Pin[];
  buildGroups?: () => PinGroup[];
  buildWeather?: () => WeatherSnapshot;
  /** A member of a rally that doesn't exist. */
  buildLiveTarget?: () => Pin & { member: { photo: string | null; icon: string } };
  buildTrail?: () => Trail;
  /** The heading is counted from true north. */
  fix: LatLng & { accuracyM: number; speedMps: number; headingDeg: number };
  /** Local time, as "12:48". */
  frozenClock: string;
  /** In place of settings, and of what a screen would open with. */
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
 * The state as screens see it: fields of a fixture or of the mock data lie over the user's own. What is
 * stored, backed up, recorded or shared reads the state itself.
 */
export function asShown<State extends Stage>(state: State): State {
  if (!state.stagedFields) return state;
  if (last?.state !== state) last = { state, shown: { ...state, ...state.stagedFields } };
  return last.shown as State;
}
