/*
 * Calls the geocache handler directly, without a running server, and compares what both nodes list
 * around the same place. The codes are merged by cache number, and one code from the search is
 * then opened as a single listing.
 */
import { expect, test } from "vitest";
import { geocaches } from "./service.ts";

type Listings = Record<string, { code: string; location: string }>;

async function ask<Reply>(node: string, method: string, params: Record<string, string>) {
  const query = new URLSearchParams({ ...params, consumer_key: "key" });
  const url = `http://localhost/geocaches/${node}/okapi/services/caches/${method}?${query}`;
  return (await (await geocaches(new Request(url)))!.json()) as Reply;
}

async function around(node: string, center: string): Promise<string[]> {
  // The limit lies well above the expected count, since the default page of 100 could cut the list
  // short.
  const search = JSON.stringify({ center, radius: 10, limit: 500 });
  const { results } = await ask<{ results: Listings }>(node, "shortcuts/search_and_retrieve", {
    search_params: search,
  });
  return Object.keys(results);
}

test.each(["47.37|8.54", "-33.9|151.2", "65|179.99"])(
  "around %s there are about 120 caches, some of them listed by both nodes",
  async (center) => {
    const lists = [await around("one", center), await around("two", center)];
    // The same cache has the same number in both.
    const caches = new Set(lists.flat().map((code) => code.slice(2)));
    expect(caches.size).toBeGreaterThan(90);
    expect(caches.size).toBeLessThan(150);
    // Passes only if at least 11 entries repeat a cache that is already counted.
    expect(lists.flat().length).toBeGreaterThan(caches.size + 10);

    const [code] = lists[0] as [string];
    const listing = await ask("one", "geocache", { cache_code: code, fields: "code|hint2" });
    expect(listing).toMatchObject({ code });
  },
);
