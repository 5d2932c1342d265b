/*
 * Loads the node list afresh under several combinations of build settings and compares the
 * resulting addresses.
 */
import { afterEach, expect, test, vi } from "vitest";

afterEach(() => vi.unstubAllEnvs());

test("geocaches are looked for in the nodes that a build names; sample ones are the developers' alone", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const node = { id: "a", name: "A", url: "https://a.example.org/okapi", consumerKey: "k" };
  const [here, nowhere] = ["http://localhost:8123/", ""];
  // Only an unset list falls back to the sample nodes, and only with developer tools and local
  // services. One unusable node discards the whole list.
  for (const [setting, tools, services, urls] of [
    [undefined, undefined, here, []],
    [undefined, "1", nowhere, []],
    [undefined, "1", here, ["one", "two"].map((name) => `${here}geocaches/${name}/okapi`)],
    ["", "1", here, []],
    [JSON.stringify([node]), undefined, here, [node.url]],
    [JSON.stringify([{ ...node, consumerKey: "" }]), "1", here, []],
    ["a", "1", here, []],
  ] as const) {
    // The list is computed while its module loads; without this, later cases would get the first
    // one's list.
    vi.resetModules();
    vi.stubEnv("EXPO_PUBLIC_GEOCACHE_NODES", setting);
    vi.stubEnv("EXPO_PUBLIC_DEV_TAB_ENABLED", tools);
    vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", services);
    const { GEOCACHE_NODES } = await import("./listingNodes");
    expect(GEOCACHE_NODES.map(({ url }) => url)).toEqual(urls);
  }
});
