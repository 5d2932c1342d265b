/*
 * Tests requests for directions from the query to the resulting route or error, with `fetch`
 * replaced. `serve` installs an answer and records the queries, so the real code for timeouts,
 * reading and walks without a road runs in between. Rerouting is tested apart from that, with a
 * fetcher that fails each time and notes which bearings it was given.
 */
import { afterEach, expect, test, vi } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { DirectionsError } from "./DirectionsError";
import { fetchRoute } from "./fetchRoute";
import { reroute } from "./reroute";
import type { DirectionsRoute } from "./types";

const FROM = { latitude: -33.8688, longitude: 151.2093 };
const TO = { latitude: 48.8584, longitude: 2.2945 };
/**
 * Two of the four positions survive: the altitude 400 is ignored, "8" is not a number, and
 * longitude 200 is out of range. That is just enough for a route.
 */
const REPLY = {
  coordinates: [
    [8, 47, 400],
    ["8", 47],
    [200, 0],
    [2.2945, 48.8584],
  ],
  distanceM: 9,
  durationS: 5,
};
const queries: string[] = [];

/**
 * Clears the recorded queries and answers the following requests. The answer gets a real
 * `Request`, so that a test can listen to its abort signal.
 */
function serve(answer: (request: Request) => Response | Promise<Response>) {
  queries.length = 0;
  vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
    queries.push(new URL(url).search);
    return answer(new Request(url, init));
  });
}
// `void` discards the return value, so that the hook returns nothing to the test runner.
afterEach(() => void vi.unstubAllGlobals());

test("a route is requested with positions and bearing, and read", async () => {
  // The typical duration is a string and is therefore read as null. The reply's own mode must lose
  // against the requested one.
  serve(() =>
    Response.json({ ...REPLY, typicalDurationS: "7", traffic: "heavy", mode: "walking" }),
  );
  await expect(fetchRoute("driving", FROM, TO, undefined, 359.6)).resolves.toEqual({
    mode: "driving",
    distanceM: 9,
    durationS: 5,
    points: [{ latitude: 47, longitude: 8 }, TO],
    snappedOrigin: null,
    snappedDestination: null,
    typicalDurationS: null,
    traffic: "heavy",
  });
  await fetchRoute("walking", FROM, TO);
  const places = "from=-33.868800,151.209300&to=48.858400,2.294500";
  expect(queries).toEqual([`?profile=driving&${places}&bearing=360`, `?profile=walking&${places}`]);
});

// Walking 50 m adds 60 + 50 = 110 m, which at 1.1 m/s takes 100 s. Walking 2200 m adds 2260 m and
// about 2055 s. Driving ignores the 60 m at the start: 50 m is under the minimum of 100 m and
// changes nothing, while 2200 m adds 2000 s to both durations.
test.each([
  // The route begins 60 m away from the user and ends 50 m or 2200 m away from the destination.
  ["walking", 50, 1110, 1100, null],
  ["walking", 2200, 3260, 3055, null],
  ["driving", 50, 1000, 1000, 900],
  ["driving", 2200, 3200, 3000, 2900],
] as const)("%s, then %d m without a road", async (mode, awayM, distanceM, durationS, typicalS) => {
  const hut = destinationPoint(TO.latitude, TO.longitude, 0, awayM);
  const car = destinationPoint(FROM.latitude, FROM.longitude, 0, 60);
  const coordinates = [car, TO].map(({ latitude, longitude }) => [longitude, latitude]);
  const typicalDurationS = mode === "driving" ? 900 : undefined;
  serve(() => Response.json({ coordinates, distanceM: 1000, durationS: 1000, typicalDurationS }));
  const route = await fetchRoute(mode, FROM, hut);
  expect(route.distanceM).toBeCloseTo(distanceM, 0);
  expect(route.durationS).toBeCloseTo(durationS, 0);
  expect(route.typicalDurationS && Math.round(route.typicalDurationS)).toBe(typicalS);
});

test.each([
  ["there is no route", () => new Response(null, { status: 404 }), "noRoute", 404],
  ["there are too many requests", () => new Response(null, { status: 429 }), "rate", 429],
  ["the service is unavailable", () => new Response(null, { status: 503 }), "network", 503],
  ["the service fails", () => new Response(null, { status: 500 }), "server", 500],
  ["the reply is an HTML page", () => new Response("<html>"), "server", 200],
  [
    "the route has one point",
    () => Response.json({ ...REPLY, coordinates: [[8, 47]] }),
    "server",
    undefined,
  ],
  ["the reply is null", () => Response.json(null), "server", undefined],
  ["there is no network", () => Promise.reject(new TypeError("offline")), "network", undefined],
])("if %s, the error has its kind and status", async (_, answer, kind, status) => {
  // A reply that is JSON but holds no route gives an error without a status, although the HTTP
  // status was 200; a reply that isn't JSON keeps it.
  serve(answer);
  const failure = fetchRoute("walking", FROM, TO);
  await expect(failure).rejects.toBeInstanceOf(DirectionsError);
  await expect(failure).rejects.toMatchObject({ kind, status });
});

test("a request ends after 10 s without a reply, and at once when it is cancelled", async () => {
  vi.useFakeTimers();
  serve(
    ({ signal }) =>
      new Promise((_, reject) => signal.addEventListener("abort", () => reject(signal.reason))),
  );
  // The expectation is attached before the clock moves, since a rejection without a handler would
  // be reported as unhandled.
  const hanging = expect(fetchRoute("walking", FROM, TO)).rejects.toMatchObject({
    kind: "network",
  });
  await vi.advanceTimersByTimeAsync(10_000);
  await hanging;
  // Compared, since the cloud client of an earlier test file may have started a timer.
  const timers = vi.getTimerCount();
  const caller = new AbortController();
  const cancelled = fetchRoute("walking", FROM, TO, caller.signal);
  caller.abort();
  await expect(cancelled).rejects.toMatchObject({ kind: "network" });
  // An equal count shows that the cancelled request left no timeout running.
  expect(vi.getTimerCount()).toBe(timers);
  vi.useRealTimers();
});

// Both limits are inclusive: a speed of 2 m/s and a course accuracy of 30° still give a bearing,
// 1.9 m/s or 31° don't. An unknown speed counts as 0.
test.each([
  ["driving", { speed: 1.9, course: 90 }, [undefined]],
  ["driving", { speed: null, course: 90 }, [undefined]],
  ["walking", { speed: 3, course: 90 }, [undefined]],
  ["driving", { speed: 20, course: null }, [undefined]],
  ["cycling", { speed: 2, course: 90, courseAccuracy: 31 }, [undefined]],
  // Without a route ahead, the request is repeated without the bearing.
  ["cycling", { speed: 2, course: 90, courseAccuracy: 30 }, [90, undefined]],
] as const)("the bearings sent for a new route while %s at %j", async (mode, moving, bearings) => {
  const sent: unknown[] = [];
  const signal = new AbortController().signal;
  const failure = new DirectionsError("noRoute", "No way");
  const fetcher = (...args: Parameters<typeof fetchRoute>): Promise<DirectionsRoute> => {
    // The fifth argument is the bearing; it is undefined when left out, as in the repeated
    // request.
    sent.push(args[4]);
    return Promise.reject(failure);
  };
  await expect(reroute(fetcher, mode, { ...FROM, ...moving }, TO, signal)).rejects.toBe(failure);
  expect(sent).toEqual(bearings);
});
