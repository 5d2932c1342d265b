/*
 * Checks which nodes a build offers for a given set of environment variables.
 */
import { afterEach, expect, test, vi } from "vitest";

afterEach(() => vi.unstubAllEnvs());

const SAMPLES = ["sample-one", "sample-two"];

// The expected ids follow the order of the node list, not that of the variables: "pl" comes before
// "de".
test.each([
  ["no key", {}, []],
  ["two keys", { EXPO_PUBLIC_OKAPI_KEY_DE: "d", EXPO_PUBLIC_OKAPI_KEY_PL: "p" }, ["pl", "de"]],
  ["developer tools", { EXPO_PUBLIC_DEV_TAB_ENABLED: "1" }, SAMPLES],
  [
    "developer tools, but no local services",
    { EXPO_PUBLIC_DEV_TAB_ENABLED: "1", EXPO_PUBLIC_LOCAL_SERVICES_URL: "" },
    [],
  ],
  [
    "developer tools and a key",
    { EXPO_PUBLIC_DEV_TAB_ENABLED: "1", EXPO_PUBLIC_OKAPI_KEY_RO: "r" },
    ["ro"],
  ],
])("the nodes of a build with %s", async (_, env, ids) => {
  // The node module reads its keys while it loads. The module cache must therefore be cleared and
  // the variables stubbed before the import, or a row would see the nodes of an earlier one.
  vi.resetModules();
  vi.stubEnv("EXPO_PUBLIC_DEV_TAB_ENABLED", undefined);
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", "http://localhost:8123/");
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  const { configuredOkapiNodes } = await import("./okapiNodes");
  expect(configuredOkapiNodes().map(({ id }) => id)).toEqual(ids);
});
