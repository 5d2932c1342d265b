import type { ModeState } from "@/directions/loader";
import type { TravelMode } from "@/geo/types";
import type { TextKey } from "@/i18n";

interface Situation {
  isLocationOff: boolean;
  hasPosition: boolean;
  /** Whether the target is too near for a route. */
  isHere: boolean;
  /** Whether the wait for a position has timed out. */
  hasTimedOut: boolean;
  /** Status of the selected mode's route. */
  route: ModeState["status"];
}

export type DirectionsStatus =
  | "locationOff"
  | "here"
  | "locating"
  | "notFound"
  | "loading"
  | "failed"
  | "loaded";

/** What the status area of the sheet shows. */
export function directionsStatus(situation: Situation): DirectionsStatus {
  const { isLocationOff, hasPosition, isHere, hasTimedOut, route } = situation;
  if (isLocationOff) return "locationOff";
  if (isHere) return "here";
  if (!hasPosition) return hasTimedOut ? "notFound" : "locating";
  return route === "idle" ? "loading" : route;
}

const NO_ROUTE_TEXTS = {
  walking: "directions.noRouteWalking",
  cycling: "directions.noRouteCycling",
  driving: "directions.noRouteDriving",
} as const;

export function failureText(mode: TravelMode, state: ModeState): TextKey | null {
  if (state.status !== "failed") return null;
  return state.kind === "noRoute" ? NO_ROUTE_TEXTS[mode] : "directions.loadFailed";
}
