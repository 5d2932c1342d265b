import { afterEach, expect, test, vi } from "vitest";
import { DirectionsError } from "./DirectionsError";
import { fetchRoute } from "./fetchRoute";
import { reroute } from "./reroute";
import type { DirectionsRoute } from "./types";

const FROM = { latitude: -33.8688, longitude: 151.2093 };
const TO = { latitude: 48.8584, longitude: 2.2945 };
const REPLY = {
  coordinates: [
    [8, 47, 400],
    ["8", 47],
    [200, 0],
    [9, 47],
  ],
  distanceM: 9,
  durationS: 5,
};
const asked: string[] = [];

function serve(answer: (request: Request) => Response | Promise<Response>) {
  asked.length = 0;
  vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
    asked.push(new URL(url).search);
    return answer(new Request(url, init));
  });
}
afterEach(() => void vi.unstubAllGlobals());

test("a route is asked for and read", async () => {
  serve(() =>
    Response.json({ ...REPLY, typicalDurationS: "7", traffic: "heavy", mode: "walking" }),
  );
  await expect(fetchRoute("driving", FROM, TO, undefined, 359.6)).resolves.toEqual({
    mode: "driving",
    distanceM: 9,
    durationS: 5,
    points: [
      { latitude: 47, longitude: 8 },
      { latitude: 47, longitude: 9 },
    ],
    snappedOrigin: null,
    snappedDestination: null,
    typicalDurationS: null,
    traffic: "heavy",
  });
  await fetchRoute("walking", FROM, TO);
  const places = "from=-33.868800,151.209300&to=48.858400,2.294500";
  expect(asked).toEqual([`?profile=driving&${places}&bearing=360`, `?profile=walking&${places}`]);
});

test.each([
  ["nothing leads there", () => new Response(null, { status: 404 }), "noRoute", 404],
  ["too many ask", () => new Response(null, { status: 429 }), "rate", 429],
  ["it is out of order", () => new Response(null, { status: 503 }), "network", 503],
  ["it fails", () => new Response(null, { status: 500 }), "server", 500],
  ["a page comes instead", () => new Response("<html>"), "server", 200],
  [
    "there is no line",
    () => Response.json({ ...REPLY, coordinates: [[8, 47]] }),
    "server",
    undefined,
  ],
  ["there is nothing", () => Response.json(null), "server", undefined],
  ["there is no network", () => Promise.reject(new TypeError("offline")), "network", undefined],
])("where %s, the failure says so", async (_, answer, kind, status) => {
  serve(answer);
  const failure = fetchRoute("walking", FROM, TO);
  await expect(failure).rejects.toBeInstanceOf(DirectionsError);
  await expect(failure).rejects.toMatchObject({ kind, status });
});

test("a request that hangs ends after ten seconds, and at once when it is called off", async () => {
  vi.useFakeTimers();
  serve(
    ({ signal }) =>
      new Promise((_, reject) => signal.addEventListener("abort", () => reject(signal.reason))),
  );
  const hanging = expect(fetchRoute("walking", FROM, TO)).rejects.toMatchObject({
    kind: "network",
  });
  await vi.advanceTimersByTimeAsync(10_000);
  await hanging;
  const caller = new AbortController();
  const calledOff = fetchRoute("walking", FROM, TO, caller.signal);
  caller.abort();
  await expect(calledOff).rejects.toMatchObject({ kind: "network" });
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test.each([
  ["driving", { speed: 1.9, course: 90 }, [undefined]],
  ["driving", { speed: null, course: 90 }, [undefined]],
  ["walking", { speed: 3, course: 90 }, [undefined]],
  ["driving", { speed: 20, course: null }, [undefined]],
  ["cycling", { speed: 2, course: 90, courseAccuracy: 31 }, [undefined]],
  // Where nothing leads ahead, one may turn round.
  ["cycling", { speed: 2, course: 90, courseAccuracy: 30 }, [90, undefined]],
] as const)(
  "a new way for somebody %s at %j sets out as they go",
  async (mode, moving, bearings) => {
    const sent: unknown[] = [];
    const signal = new AbortController().signal;
    const failure = new DirectionsError("noRoute", "No way");
    const fetcher = (...args: Parameters<typeof fetchRoute>): Promise<DirectionsRoute> => {
      sent.push(args[4]);
      return Promise.reject(failure);
    };
    await expect(reroute(fetcher, mode, { ...FROM, ...moving }, TO, signal)).rejects.toBe(failure);
    expect(sent).toEqual(bearings);
  },
);
