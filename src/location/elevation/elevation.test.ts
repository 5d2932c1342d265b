/*
 * Covers the path from a lookup to the parsed reply, with fetch replaced and the clock faked. Each
 * stubbed request is recorded with its URL and start time, from which the tests read caching, the
 * choice of dataset, batch sizes and pacing. Some tests go through the cached and paced functions,
 * others call the provider directly to see its errors. The cache and the pacing belong to the
 * module and outlast a test, so tests of the provider bypass both.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { elevation as localService } from "../../../services/elevation";
import { ElevationLookupError } from "./ElevationLookupError";
import { getElevation, getElevations } from "./lookup";
import { openTopoDataProvider as provider } from "./openTopoData";

const HOUR_MS = 3_600_000;
const requests: { atMs: number; url: string }[] = [];

/** Answers every request of the app; the local stand-in does unless a test says otherwise. */
function serve(answer: (request: Request) => Response | Promise<Response> | null = localService) {
  // Records the request before answering, so an answer can tell from the list which request it
  // serves. The caller's options go into the Request, which passes the abort signal on to the
  // answer.
  vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
    requests.push({ atMs: performance.now(), url });
    return answer(new Request(url, init));
  });
}

beforeEach(() => {
  vi.useFakeTimers();
  requests.length = 0;
  serve();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("a lookup is cached for an hour", async () => {
  const first = await getElevation(47.12341, 10.2);
  expect(first).toMatchObject({ accuracyMeters: 10, source: "opentopodata-srtm30m" });
  expect(first.altitudeMsl).toBeGreaterThan(0);
  // Both places round to 47.1234,10.2, so the second one gets the very same object without a
  // request.
  await expect(getElevation(47.12339, 10.20004)).resolves.toBe(first);
  // A result that is exactly an hour old has expired, since the cache requires a smaller age.
  vi.advanceTimersByTime(HOUR_MS);
  await getElevation(47.12341, 10.2);
  expect(requests.map(({ url }) => new URL(url).pathname + new URL(url).search)).toEqual([
    "/v1/srtm30m?locations=47.12341,10.2",
    "/v1/srtm30m?locations=47.12341,10.2",
  ]);
});

// The limits 60 and -56 themselves still belong to the single dataset. Beyond them the second
// dataset is added as a fallback.
test.each([
  [60, "srtm30m"],
  [61.6, "srtm30m,mapzen"],
  [-56, "srtm30m"],
  [-78.5, "srtm30m,mapzen"],
])("the altitude at latitude %s is from %s", async (latitude, datasets) => {
  const { altitudeMsl, source } = await provider.getElevation(latitude, 8.3);
  expect(altitudeMsl).toBeGreaterThanOrEqual(0);
  expect(source).toBe(`opentopodata-${datasets}`);
  expect(requests[0]!.url).toContain(`/v1/${datasets}?locations=${latitude},8.3`);
});

test("the sea floor counts as sea level, and land below it stays", async () => {
  // The depth of -3200 m lies below the lowest possible altitude, yet gives 0 and not null,
  // because the sea floor is handled before the range check. The -430 m come from the other
  // dataset and stay.
  const results = [
    { dataset: "mapzen", elevation: -40 },
    { dataset: "mapzen", elevation: -3200 },
    { dataset: "mapzen", elevation: 12 },
    { dataset: "srtm30m", elevation: -430 },
  ];
  serve(() => Response.json({ status: "OK", results }));
  const points = results.map(() => ({ lat: 70, lng: 18 }));
  await expect(provider.getElevations(points)).resolves.toEqual([0, 0, 12, -430]);
});

test("long lists are requested in batches at the rate limit, also after a failure", async () => {
  const points = Array.from({ length: 250 }, (_, i) => ({ lat: 47 + i / 1000, lng: 10 }));
  serve(() => new Response(null, { status: 503 }));
  // The expectation is attached before the clock moves. Otherwise the rejection would come while
  // nobody handles it.
  const failed = expect(getElevations(points)).rejects.toThrow("HTTP 503");
  // The first chunk fails and ends the batch. Waiting longer than the 1100 ms interval lets the
  // next batch start without a delay, while the queue must still work after the failure.
  await vi.advanceTimersByTimeAsync(2000);
  await failed;

  requests.length = 0;
  serve(async (request) => {
    // Slower than the pace: the next chunk waits for the answer.
    await new Promise((resolve) => setTimeout(resolve, requests.length === 1 ? 3000 : 10));
    return localService(request)!;
  });
  const batch = getElevations(points);
  await vi.advanceTimersByTimeAsync(10_000);
  const { elevations, source } = await batch;
  expect(source).toBe("opentopodata-srtm30m,mapzen");
  expect(elevations).toHaveLength(250);
  expect(elevations.every((altitude) => altitude !== null)).toBe(true);
  expect(requests.map(({ url }) => url.split("|").length)).toEqual([100, 100, 50]);
  expect(requests[0]!.url).toContain("/v1/srtm30m,mapzen?locations=47.000000,10.000000|47.001000,");
  const starts = requests.map(({ atMs }) => atMs - requests[0]!.atMs);
  // The first answer takes 3000 ms, longer than the interval, so the second request starts as soon
  // as it arrives. The second takes only 10 ms, so the third waits until 1100 ms after the second
  // one's start.
  expect(starts).toEqual([0, 3000, 4100]);
});

describe("invalid responses", () => {
  const points = [1, 2, 3].map((lat) => ({ lat, lng: 0 }));
  const reply = (body: unknown, status = 200) => Response.json(body, { status });

  test("impossible altitudes count as missing", async () => {
    // The range is -450 to 9000 m, so -500 and 99,999,000 are dropped. One bad height doesn't
    // affect its neighbours.
    serve(() =>
      reply({
        status: "OK",
        results: [null, -500, 99_999_000, 12.5].map((elevation) => ({ elevation })),
      }),
    );
    const four = [...points, { lat: 4, lng: 0 }];
    await expect(provider.getElevations(four)).resolves.toEqual([null, null, null, 12.5]);
  });

  // Every failure must arrive as the same error type, whether it comes from the HTTP status, the
  // reply's own status, a wrong count, unreadable JSON or the connection.
  test.each([
    ["HTTP 429", () => reply({}, 429)],
    [
      "API status INVALID_REQUEST: no such place",
      () => reply({ status: "INVALID_REQUEST", error: "no such place" }),
    ],
    ["Expected 3 results, got 2", () => reply({ status: "OK", results: [{}, {}] })],
    ["Expected 3 results, got 0", () => reply({ status: "OK" })],
    ["API status undefined", () => reply(null)],
    [/JSON/, () => new Response("<html>")],
    ["offline", () => Promise.reject(new TypeError("offline"))],
  ])("%s", async (message, answer) => {
    serve(answer);
    const error = await provider.getElevations(points).catch((e: unknown) => e);
    expect(error).toBeInstanceOf(ElevationLookupError);
    expect(error).toHaveProperty("message", expect.stringMatching(message));
  });

  // An empty list, a null height and a height given as text all end alike: text is not converted
  // to a number.
  test.each([[[]], [[{ elevation: null }]], [[{ elevation: "1200" }]]])(
    "one place without a height: %o",
    async (results) => {
      serve(() => reply({ status: "OK", results }));
      await expect(provider.getElevation(1, 2)).rejects.toThrow("No elevation in response");
    },
  );
});

test.each([
  ["the time limit", 5000, /5000 ms/],
  ["the caller", 100, /changed my mind/],
])("a request ended by %s is a failed lookup", async (_, afterMs, message) => {
  // This request never gets an answer; it ends only when its signal is aborted, with the reason of
  // the abort.
  serve(
    ({ signal }) =>
      new Promise((_, reject) => signal.addEventListener("abort", () => reject(signal.reason))),
  );
  const caller = new AbortController();
  // In the first case the caller never aborts, so only the provider's own limit of 5000 ms can end
  // the request.
  if (afterMs < 5000) setTimeout(() => caller.abort(new Error("changed my mind")), afterMs);
  const lookup = provider.getElevation(1, 2, caller.signal).catch((e: unknown) => e);
  await vi.advanceTimersByTimeAsync(afterMs);
  const error = await lookup;
  expect(error).toBeInstanceOf(ElevationLookupError);
  // The original reason is wrapped: its message is carried over, and the reason itself remains
  // available as the cause.
  expect(error).toMatchObject({
    message: expect.stringMatching(message),
    cause: expect.any(Error),
  });
});
