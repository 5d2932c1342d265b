/*
 * Drives the directions loader with a fake fetcher whose promises are answered by hand, which lets
 * the tests choose the order of replies. Requests are recorded in order of their start, so each
 * load adds three entries in the order of `TRAVEL_MODES`.
 */
import { expect, test } from "vitest";
import type { TravelMode } from "@/geo/types";
import { createDirectionsLoader, type DirectionsState } from "./loader";
import { DirectionsError } from "./service/DirectionsError";
import { type DirectionsRoute, TRAVEL_MODES } from "./service/types";

/**
 * Serves as both start and destination, since the fake fetcher ignores them.
 */
const PLACE = { latitude: 47, longitude: 8 };

function setUp() {
  const requests: { mode: TravelMode; signal: AbortSignal; answer: (route: unknown) => void }[] =
    [];
  const seen: DirectionsState[] = [];
  const loader = createDirectionsLoader(
    (mode, _from, _to, signal) =>
      new Promise<DirectionsRoute>((resolve, reject) =>
        requests.push({
          mode,
          signal,
          // An Error rejects the request; anything else counts as a route, so bare objects
          // suffice.
          answer: (route) =>
            route instanceof Error ? reject(route) : resolve(route as DirectionsRoute),
        }),
      ),
    (states) => seen.push(states),
  );
  const shown = () => TRAVEL_MODES.map((mode) => loader.getStates()[mode].status).join(" ");
  // A timer fires after the pending promise callbacks, so the loader has handled an answer by
  // then.
  const settle = () => new Promise((resolve) => setTimeout(resolve));
  return { loader, requests, seen, shown, settle };
}

test("each mode has its own state, also when the routes are requested again", async () => {
  const { loader, requests, shown, settle } = setUp();
  loader.load(PLACE, PLACE);
  expect(requests.map(({ mode }) => mode)).toEqual(TRAVEL_MODES);
  requests[1]!.answer(new DirectionsError("noRoute", "No way"));
  requests[2]!.answer({});
  await settle();
  expect(shown()).toBe("loading failed loaded");
  expect(loader.getStates().cycling).toEqual({ status: "failed", kind: "noRoute" });
  // Only cycling has failed, so of the three calls just one starts a request, at index 3.
  for (const mode of TRAVEL_MODES) loader.retry(mode);
  expect(requests.slice(3).map(({ mode }) => mode)).toEqual(["cycling"]);
  expect(shown()).toBe("loading loading loaded");
  loader.load(PLACE, PLACE);
  expect(shown()).toBe("loading loading loading");
  // The second load added indexes 4 to 6, so 6 is driving.
  requests[6]!.answer(new DirectionsError("network", "Offline"));
  await settle();
  expect(shown()).toBe("loading loading failed");
});

test("late answers change nothing after a new request or a cancellation", async () => {
  const { loader, requests, seen, settle } = setUp();
  loader.load(PLACE, PLACE);
  loader.load(PLACE, PLACE);
  expect(requests.slice(0, 3).every(({ signal }) => signal.aborted)).toBe(true);
  requests[3]!.answer({ durationS: 2 });
  await settle();
  // The fake ignores the abort signal, so this outdated answer does arrive and the loader itself
  // has to drop it.
  requests[0]!.answer({ durationS: 1 });
  await settle();
  expect(loader.getStates().walking).toMatchObject({ route: { durationS: 2 } });
  const count = seen.length;
  loader.cancel();
  requests[4]!.answer({});
  loader.load(PLACE, PLACE);
  await settle();
  // Index 3 was answered before the cancellation and is no longer running, so the check starts at
  // 4.
  expect(requests.slice(4).every(({ signal }) => signal.aborted)).toBe(true);
  // The load after `cancel` adds no request: two loads of three modes make 6.
  expect([seen.length, requests.length]).toEqual([count, 6]);
});
