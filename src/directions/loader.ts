/*
 * Keeps one state for each travel mode and runs their requests independently. `load` stores the
 * two places and starts every mode, `retry` reuses those places for a failed one, and each change
 * is passed to `notify`. The map of running attempts decides whose answer still counts.
 */
import type { LatLng, TravelMode } from "@/geo/types";
import { directionsErrorKind, type DirectionsErrorKind } from "./service/DirectionsError";
import { type DirectionsRoute, TRAVEL_MODES } from "./service/types";

/** State of the route for one mode. */
export type ModeState =
  | { status: "idle" | "loading" }
  | { status: "loaded"; route: DirectionsRoute }
  | { status: "failed"; kind: DirectionsErrorKind };

/** Replaced, not modified, by each change. */
export type DirectionsState = Readonly<Record<TravelMode, ModeState>>;

const IDLE: ModeState = { status: "idle" };

export const idleStates = (): DirectionsState => ({ walking: IDLE, cycling: IDLE, driving: IDLE });

type Fetcher = (
  mode: TravelMode,
  from: LatLng,
  to: LatLng,
  signal: AbortSignal,
) => Promise<DirectionsRoute>;

/** Requests the routes of all modes at once. `notify` gets each new state, until `cancel`. */
export function createDirectionsLoader(
  fetcher: Fetcher,
  notify: (states: DirectionsState) => void,
) {
  let states = idleStates();
  let request: { from: LatLng; to: LatLng } | null = null;
  let isCancelled = false;
  const running = new Map<TravelMode, AbortController>();

  function set(mode: TravelMode, state: ModeState): void {
    states = { ...states, [mode]: state };
    notify(states);
  }

  async function start(mode: TravelMode): Promise<void> {
    if (!request) return;
    running.get(mode)?.abort();
    const attempt = new AbortController();
    // Registered before the fetch, as this controller also identifies the attempt when its answer
    // arrives.
    running.set(mode, attempt);
    set(mode, { status: "loading" });
    // Both outcomes become a state, so an aborted request that rejects does not surface as an
    // unhandled rejection.
    const result = await fetcher(mode, request.from, request.to, attempt.signal).then(
      (route): ModeState => ({ status: "loaded", route }),
      (error: unknown): ModeState => ({ status: "failed", kind: directionsErrorKind(error) }),
    );
    // Drops answers that were overtaken. After two loads the map holds the second controller, so
    // the first attempt's answer no longer matches; after `cancel` the map is empty and nothing
    // matches.
    if (running.get(mode) !== attempt) return;
    running.delete(mode);
    set(mode, result);
  }

  return {
    load(from: LatLng, to: LatLng): void {
      if (isCancelled) return;
      request = { from, to };
      // `start` runs up to its await at once, so all modes are "loading" when `load` returns,
      // after one notification for each.
      for (const mode of TRAVEL_MODES) void start(mode);
    },
    /** Repeats a failed request; does nothing for other states. */
    retry(mode: TravelMode): void {
      if (!isCancelled && states[mode].status === "failed") void start(mode);
    },
    cancel(): void {
      // Final: later loads and retries do nothing. The states stay as they were, so an unfinished
      // mode still reads "loading".
      isCancelled = true;
      for (const attempt of running.values()) attempt.abort();
      running.clear();
    },
    // A function, because `states` is reassigned with each change and a plain property would keep
    // the first object.
    getStates: () => states,
  };
}

export type DirectionsLoader = ReturnType<typeof createDirectionsLoader>;
