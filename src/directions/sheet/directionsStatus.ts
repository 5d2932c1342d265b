import type { ModeState } from "@/directions/loader";
import type { TextKey } from "@/i18n";
import type { TravelMode } from "@/geo/types";

interface Situation {
  isLocationOff: boolean;
  hasPosition: boolean;
  /** Too near for a route. */
  isHere: boolean;
  /** The wait for a position has timed out. */
  hasWaited: boolean;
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

/** The one status line to show. */
export function directionsStatus(situation: Situation): DirectionsStatus {
  const { isLocationOff, hasPosition, isHere, hasWaited, route } = situation;
  if (isLocationOff) return "locationOff";
  if (isHere) return "here";
  if (!hasPosition) return hasWaited ? "notFound" : "locating";
  return route === "idle" ? "loading" : route;
}

const NO_ROUTE = {
  walking: "directions.noRouteWalking",
  cycling: "directions.noRouteCycling",
  driving: "directions.noRouteDriving",
} as const;

export function failureText(mode: TravelMode, state: ModeState): TextKey | null {
  if (state.status !== "failed") return null;
  return state.kind === "noRoute" ? NO_ROUTE[mode] : "directions.loadFailed";
}
