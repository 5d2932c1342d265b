import { beforeEach, expect, test, vi } from "vitest";

type Reply = { status?: number; body?: unknown };

let requests: { path: string; url: URL; authorization: string | null }[];
/** By path, each used once; the last one stays. */
let replies: Record<string, Reply[]>;

beforeEach(() => {
  vi.resetModules();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  requests = [];
  replies = {
    "/token": [{ body: { jwt: "key" } }],
    "/v1/token": [{ body: { accessToken: "first" } }, { body: { accessToken: "second" } }],
  };
  vi.stubGlobal("fetch", async (address: string, init: RequestInit) => {
    const url = new URL(address);
    const { authorization = null } = init.headers as Record<string, string>;
    requests.push({ path: url.pathname, url, authorization });
    const list = replies[url.pathname] ?? [];
    const reply = list.length > 1 ? list.shift() : list[0];
    if (!reply) {
      return new Promise((_, reject) => {
        init.signal!.addEventListener("abort", () => reject(init.signal!.reason as Error));
      });
    }
    const { status = 200, body = {} } = reply;
    return new Response(typeof body === "string" ? body : JSON.stringify(body), { status });
  });
});

const open = () => import("./placeSearch");
const paths = () => requests.splice(0).map(({ path }) => path);

const NEAR = { latitude: 47.5, longitude: 8.25 };
const AUTOCOMPLETE = "/v1/searchAutocomplete";

test("Only the first search asks for tokens, and one of spaces asks for nothing", async () => {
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
  expect(await searchAutocomplete("bas el", NEAR)).toEqual([
    { title: "Basel", subtitle: "", coordinate: basel, id: "b" },
  ]);
  expect(requests.at(-1)).toMatchObject({ authorization: "Bearer first" });
  expect(requests.at(-1)!.url.search).toBe("?q=bas+el&userLocation=47.5%2C8.25&lang=en");
  expect(paths()).toEqual(["/token", "/v1/token", AUTOCOMPLETE]);

  await searchAutocomplete("ba", null);
  expect(paths()).toEqual([AUTOCOMPLETE]);
});

test("A refused token is exchanged for one new one; refused again, the search is closed", async () => {
  const { searchPlaces } = await open();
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
    { title: "Unnamed place", subtitle: "Brugg, Switzerland", coordinate: NEAR, id: undefined },
  ]);
  expect(paths()).toEqual(["/token", "/v1/token", "/v1/search", "/v1/token", "/v1/search"]);

  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  expect(paths()).toEqual(["/v1/search", "/v1/token", "/v1/search"]);
});

test("A key that the search refuses is not used again", async () => {
  const { searchPlaces } = await open();
  replies["/v1/token"] = [{ status: 401 }];
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  expect(paths()).toEqual(["/token", "/v1/token", "/token", "/v1/token"]);
});

test.each([
  [{ status: 429 }, "rate"],
  [{ status: 503 }, "other"],
  [{ body: "<html>" }, "other"],
])("An answer like %o is told apart", async (reply, kind) => {
  const { searchAutocomplete } = await open();
  replies[AUTOCOMPLETE] = [reply];
  await expect(searchAutocomplete("brugg", null)).rejects.toMatchObject({ kind });
});

test("A search that hangs ends after ten seconds and is in nobody's way", async () => {
  vi.useFakeTimers();
  const { searchAutocomplete } = await open();
  const hanging = searchAutocomplete("brugg", null).catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(9_990);
  replies[AUTOCOMPLETE] = [{ body: { results: [] } }];
  expect(await searchAutocomplete("brugg", null)).toEqual([]);
  await vi.advanceTimersByTimeAsync(20);
  expect(await hanging).toMatchObject({ kind: "network" });
});

test("A build without a place search asks nobody", async () => {
  vi.stubEnv("EXPO_PUBLIC_SEARCH_API_URL", "");
  const { searchPlaces } = await open();
  vi.unstubAllEnvs();
  await expect(searchPlaces("brugg", null)).rejects.toMatchObject({ kind: "auth" });
  expect(paths()).toEqual([]);
});

test("A place keeps its name for twenty metres", async () => {
  const { reverseGeocode } = await open();
  const lines = ["Postweg 3", "Brugg"];
  replies["/v1/reverseGeocode"] = [{ body: { results: [{ formattedAddressLines: lines }] } }];
  const metres = (north: number) => ({ ...NEAR, latitude: NEAR.latitude + north / 111_195 });
  expect(await reverseGeocode(NEAR)).toEqual({ name: "Postweg 3", address: "Brugg" });
  paths();
  await reverseGeocode(metres(19));
  expect(paths()).toEqual([]);
  replies["/v1/reverseGeocode"] = [{ body: { results: [] } }];
  expect(await reverseGeocode(metres(21))).toBeNull();
  expect(paths()).toEqual(["/v1/reverseGeocode"]);
});
