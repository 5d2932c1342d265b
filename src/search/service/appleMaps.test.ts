/*
 * Tests the search functions against a stubbed fetch, which logs each request and answers it from
 * a queue kept per URL path. The module under test keeps its tokens and last geocode in module
 * variables, so the module registry is reset before each test and open() then loads a fresh copy.
 * A test sets its replies, calls a search, and compares the result and the order of requested
 * paths. Those paths show when tokens are fetched, reused or replaced.
 */
import { beforeEach, expect, test, vi } from "vitest";

type Reply = { status?: number; body?: unknown };

let requests: { path: string; url: URL; authorization: string | null }[];
/** Replies by path, in order; the last one repeats. */
let replies: Record<string, Reply[]>;

beforeEach(() => {
  // Without this the tokens and the last geocode of one test would still be cached in the next,
  // and the expected paths would no longer match.
  vi.resetModules();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  requests = [];
  replies = {
    "/token": [{ body: { jwt: "key" } }],
    "/v1/token": [{ body: { accessToken: "first" } }, { body: { accessToken: "second" } }],
  };
  vi.stubGlobal("fetch", async (address: string, init: RequestInit) => {
    const url = new URL(address);
    const authorization = new Headers(init.headers).get("authorization");
    requests.push({ path: url.pathname, url, authorization });
    const list = replies[url.pathname] ?? [];
    // Takes replies off the front until one is left, which then answers further requests. With two
    // access tokens queued, the first exchange gives "first" and later ones give "second".
    const reply = list.length > 1 ? list.shift() : list[0];
    if (!reply) {
      // A path without a reply stays pending until the caller's signal aborts, as a silent server
      // would.
      return new Promise((_, reject) => {
        init.signal!.addEventListener("abort", () => reject(init.signal!.reason as Error));
      });
    }
    const { status = 200, body = {} } = reply;
    return new Response(typeof body === "string" ? body : JSON.stringify(body), { status });
  });
});

const open = () => import("./appleMaps");
/**
 * Empties the log as it reads it, so each call returns the paths requested since the previous one.
 */
const paths = () => requests.splice(0).map(({ path }) => path);

const NEAR = { latitude: 47.5, longitude: 8.25 };
const AUTOCOMPLETE = "/v1/searchAutocomplete";

test("only the first search requests tokens, a search for spaces requests nothing", async () => {
  const { searchAutocomplete } = await open();
  replies[AUTOCOMPLETE] = [
    {
      body: {
        results: [
          { displayLines: ["Basel"], location: { latitude: 47.56, longitude: 7.57 }, id: "b" },
          { displayLines: ["basel cafés", "Search nearby"] },
          { displayLines: ["Nowhere"], location: { latitude: 470, longitude: "7" } },
        ],
      },
    },
  ];
  expect(await searchAutocomplete("  ", NEAR)).toEqual([]);
  expect(paths()).toEqual([]);

  const basel = { latitude: 47.56, longitude: 7.57 };
  // toEqual ignores undefined properties, so the missing coordinate and id need no mention.
  // "Nowhere" stays as a suggestion although its latitude of 470 makes the location unreadable.
  expect(await searchAutocomplete("bas el", NEAR)).toEqual([
    { title: "Basel", subtitle: "", coordinate: basel, id: "b" },
    { title: "basel cafés", subtitle: "Search nearby" },
    { title: "Nowhere", subtitle: "" },
  ]);
  // Has to come before paths(), which empties the log.
  expect(requests.at(-1)).toMatchObject({ authorization: "Bearer first" });
  expect(requests.at(-1)!.url.search).toBe("?q=bas+el&userLocation=47.5%2C8.25&lang=en");
  expect(paths()).toEqual(["/token", "/v1/token", AUTOCOMPLETE]);

  await searchAutocomplete("ba", null);
  expect(paths()).toEqual([AUTOCOMPLETE]);
});

test("a refused access token is replaced once", async () => {
  const { searchPlaces } = await open();
  // The first search uses up the 401 and the results. The last 401 then repeats, so the second
  // search is refused both with its cached token and with the new one.
  replies["/v1/search"] = [
    { status: 401 },
    {
      body: {
        results: [
          { coordinate: NEAR, formattedAddressLines: ["Brugg", "Switzerland"] },
          { name: "Nowhere" },
        ],
      },
    },
    { status: 401 },
  ];
  expect(await searchPlaces("brugg", null)).toEqual([
    { name: "Unnamed place", formattedAddress: "Brugg, Switzerland", coordinate: NEAR },
  ]);
  expect(paths()).toEqual(["/token", "/v1/token", "/v1/search", "/v1/token", "/v1/search"]);

  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  // No "/token" here: the auth token is still valid, so just the access token is exchanged again.
  expect(paths()).toEqual(["/v1/search", "/v1/token", "/v1/search"]);
});

test("a refused auth token is not used again", async () => {
  const { searchPlaces } = await open();
  replies["/v1/token"] = [{ status: 401 }];
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  // A refused exchange isn't retried within a search, but it drops the auth token, so the second
  // search starts at "/token" again.
  expect(paths()).toEqual(["/token", "/v1/token", "/token", "/v1/token"]);
});

test.each([
  [{ status: 429 }, "rate"],
  [{ status: 503 }, "other"],
  [{ body: "<html>" }, "other"],
])('a reply like %o is an error of the kind "%s"', async (reply, kind) => {
  const { searchAutocomplete } = await open();
  replies[AUTOCOMPLETE] = [reply];
  await expect(searchAutocomplete("brugg", null)).rejects.toMatchObject({ kind });
});

test("a search without a reply ends after 10 s and doesn't block the next one", async () => {
  vi.useFakeTimers();
  const { searchAutocomplete } = await open();
  const hanging = searchAutocomplete("brugg", null).catch((error: unknown) => error);
  // Stops 10 ms short of the timeout, so the first search is still pending while the second gets
  // its reply. The next 20 ms take it past 10 s.
  await vi.advanceTimersByTimeAsync(9_990);
  replies[AUTOCOMPLETE] = [{ body: { results: [] } }];
  expect(await searchAutocomplete("brugg", null)).toEqual([]);
  await vi.advanceTimersByTimeAsync(20);
  expect(await hanging).toMatchObject({ kind: "network" });
});

test("a build without a place search sends no requests", async () => {
  // Stubbed before the import and restored right after it, because the settings are read while the
  // modules load.
  vi.stubEnv("EXPO_PUBLIC_SEARCH_API_URL", "");
  const { searchPlaces } = await open();
  vi.unstubAllEnvs();
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  expect(paths()).toEqual([]);
});

test("reverse geocoding repeats its answer within 20 m", async () => {
  const { reverseGeocode } = await open();
  const lines = ["Postweg 3", "Brugg"];
  replies["/v1/reverseGeocode"] = [{ body: { results: [{ formattedAddressLines: lines }] } }];
  // A degree of latitude is about 111,195 m, so 19 m north adds roughly 0.00017 degrees.
  const metres = (north: number) => ({ ...NEAR, latitude: NEAR.latitude + north / 111_195 });
  expect(await reverseGeocode(NEAR)).toEqual({
    name: "Postweg 3",
    formattedAddress: "Brugg",
  });
  paths();
  await reverseGeocode(metres(19));
  expect(paths()).toEqual([]);
  replies["/v1/reverseGeocode"] = [{ body: { results: [] } }];
  // Measured from NEAR, the place of the last real request, since a repeated answer doesn't move
  // that point.
  expect(await reverseGeocode(metres(21))).toBeNull();
  expect(paths()).toEqual(["/v1/reverseGeocode"]);
});
