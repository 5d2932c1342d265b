/*
 * Checks how environment variables turn into service addresses, sample flags and credits. The
 * settings are computed while their module loads, so each check stubs the variables first and then
 * imports a new copy through `settings`. Stubs add up within a test and are removed after it.
 */
import { afterEach, expect, test, vi } from "vitest";

const settings = () => {
  // Without this, the import would return the cached module with the values of the earlier stubs.
  vi.resetModules();
  return import("./buildSettings");
};

afterEach(() => vi.unstubAllEnvs());

// Unset and empty differ: undefined falls back to the local address, while "" gives null. Slashes
// at the end are cut off in both kinds of address.
test("a service without a setting is local; an empty address disables it", async () => {
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", "http://localhost:8123/");
  vi.stubEnv("EXPO_PUBLIC_DIRECTIONS_API_URL", undefined);
  vi.stubEnv("EXPO_PUBLIC_SEARCH_API_URL", "");
  vi.stubEnv("EXPO_PUBLIC_SEARCH_TOKEN_URL", "https://keys.example.org/search/");
  expect(await settings()).toMatchObject({
    DIRECTIONS_API_URL: "http://localhost:8123",
    SEARCH_API_URL: null,
    SEARCH_TOKEN_URL: "https://keys.example.org/search",
  });

  // With the local address empty too, the unset directions service becomes null. The weather
  // address and the local one are then both null, which must not count as sample weather.
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", "");
  expect(await settings()).toMatchObject({ DIRECTIONS_API_URL: null, IS_WEATHER_SAMPLE: false });
});

test("sample people can sign in to the local cloud only; without a cloud nobody can", async () => {
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", "http://localhost:8123");
  // Each row gives the cloud address, then the expected sample flag, cloud flag and token
  // endpoint. Only the sample cloud puts its own address before the token path.
  for (const [address, isSample, hasCloud, tokenUrl] of [
    [undefined, true, true, "http://localhost:8123/securetoken.googleapis.com/v1/token"],
    ["https://a.example.org/", false, true, "https://securetoken.googleapis.com/v1/token"],
    ["", false, false, "https://securetoken.googleapis.com/v1/token"],
  ] as const) {
    vi.stubEnv("EXPO_PUBLIC_CLOUD_DATABASE_URL", address);
    const { IS_CLOUD_SAMPLE, HAS_CLOUD, CLOUD_TOKEN_URL } = await settings();
    expect([IS_CLOUD_SAMPLE, HAS_CLOUD, CLOUD_TOKEN_URL]).toEqual([isSample, hasCloud, tokenUrl]);
  }
});

// In the second row the cloud is hosted and the wake service unset: the default is then "", which
// gives null, although a local address is set.
test.each([
  [undefined, undefined, "http://localhost:8123"],
  ["https://a.example.org", undefined, null],
  ["https://a.example.org", "https://wake.example.org", "https://wake.example.org"],
])("with the cloud %s and the wake service %s, ID tokens go to %s", async (cloud, wake, asked) => {
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", "http://localhost:8123");
  vi.stubEnv("EXPO_PUBLIC_CLOUD_DATABASE_URL", cloud);
  vi.stubEnv("EXPO_PUBLIC_WAKE_API_URL", wake);
  expect((await settings()).WAKE_API_URL).toBe(asked);
});

// Credits are listed for map, terrain and directions, in that order. A hosted service changes only
// its own entry, and a credits variable replaces the usual text, as in the last row.
test.each([
  ["the local services", {}, ["Made-up streets", "Made-up hills", "Made-up streets"]],
  [
    "a hosted map",
    { EXPO_PUBLIC_MAP_URL: "https://tiles.example" },
    ["© OpenStreetMap contributors", "Made-up hills", "Made-up streets"],
  ],
  [
    "hosted heights and routes",
    {
      EXPO_PUBLIC_MAP_TERRAIN_URL: "https://heights.example",
      EXPO_PUBLIC_DIRECTIONS_API_URL: "https://routes.example",
      EXPO_PUBLIC_DIRECTIONS_CREDITS: "© Some streets",
    },
    ["Made-up streets", "AWS Terrain Tiles", "© Some streets"],
  ],
])("%s have the credits of their own data", async (_, env, credits) => {
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  const { MAP_CREDITS, TERRAIN_CREDITS, DIRECTIONS_CREDITS } = await settings();
  const found = [MAP_CREDITS, TERRAIN_CREDITS, DIRECTIONS_CREDITS];
  // Compares only the part before the first separator: "Made-up hills · ETOPO5" counts as "Made-up
  // hills".
  expect(found.map(({ text }) => text.split(" · ")[0])).toEqual(credits);
});
