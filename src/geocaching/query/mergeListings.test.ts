/*
 * Exercises the merging of listings from several nodes, from the comparison of two names up to
 * whole groups. Listings are placed a given number of metres east of one point. Most merged caches
 * are reduced to sorted strings of uids, so that groups compare equal whichever listing leads
 * them.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";
import { mergeListings, nameSimilarity, normalizeName } from "./mergeListings";

const HERE = { latitude: 47, longitude: 8 };

/** Named by its node and its number there, as "de:1". */
function listing(uid: string, name: string, eastM = 0, fields: Partial<Geocache> = {}): Geocache {
  return {
    uid,
    nodeId: uid.split(":")[0]!,
    code: uid,
    name,
    ...destinationPoint(HERE.latitude, HERE.longitude, 90, eastM),
    type: "traditional",
    size: "small",
    difficulty: 1,
    terrain: 1,
    ownerName: "",
    url: "",
    foundCount: null,
    crossListedCode: null,
    alsoListedOn: [],
    ...fields,
  };
}

/** Which listings have become one. */
const merged = (...listings: Geocache[]) =>
  mergeListings(listings)
    .map(({ uid, alsoListedOn }) => [uid, ...alsoListedOn].toSorted().join("+"))
    .toSorted();

// "Old Mill" has 7 letter pairs and "the old mill" has 11, with 7 in common: 2 * 7 / 18 = 0.78.
// Hearts and stars normalize to nothing, and a single letter has no pair, so both score 0.
test.each([
  ["Mystery: Old Mill", "[Multi] Old mill", 1],
  ["Café", "cafe", 1],
  ["The Old Mill", "Old Mill", 0.78],
  ["Old Mill 1", "Old Mill 2", 0.89],
  ["Старая мельница", "старая  мельница!", 1],
  ["Старая мельница", "Новый мост", 0.17],
  ["♥♥♥", "★★★", 0],
  ["x", "xy", 0],
])("%s is like %s by %d", (a, b, similarity) => {
  expect(nameSimilarity(a, b)).toBeCloseTo(similarity, 1);
});

test("A word that names a type stays where it is no tag", () => {
  expect(normalizeName("Mystery Hill")).toBe("mystery hill");
});

// The limit is 60 m. Names without letters or digits score 0, so they don't merge even at the same
// spot.
test("What two nodes list at one place under one name is one cache", () => {
  expect(merged(listing("pl:1", "Old Mill"), listing("de:1", "Old mill", 50))).toEqual([
    "de:1+pl:1",
  ]);
  expect(merged(listing("pl:1", "Old Mill"), listing("de:1", "Old mill", 61))).toHaveLength(2);
  expect(merged(listing("pl:1", "***"), listing("de:1", "!!!"))).toHaveLength(2);
});

// Equal codes score 2, more than any name can, but only up to 2000 m.
test("A code that both name counts more than place and name", () => {
  const both = { crossListedCode: "X1" };
  const first = listing("pl:1", "Mill", 0, both);
  expect(merged(first, listing("de:1", "Bridge", 1500, both))).toHaveLength(1);
  expect(merged(first, listing("de:1", "Mill", 2500, both))).toHaveLength(2);
});

// Names that differ only in their number score 0.89, enough to merge, but equal names score 1 and
// are joined first. The crosswise pairs would then put two listings of one node into a group, and
// are skipped.
test("Two caches of one node stay two, each with its own likeness, in any order", () => {
  const listings = [
    listing("pl:1", "Old Mill 1"),
    listing("pl:2", "Old Mill 2", 10),
    listing("de:2", "Old Mill 2", 5),
    listing("de:1", "Old Mill 1", 6),
    listing("nl:2", "Old Mill 2", 7),
  ];
  const expected = ["de:1+pl:1", "de:2+nl:2+pl:2"];
  expect(merged(...listings)).toEqual(expected);
  expect(merged(...listings.toReversed())).toEqual(expected);
});

// An unknown number of finds counts as 0.
test("The listing with the most finds speaks for the cache", () => {
  const [cache] = mergeListings([
    listing("pl:1", "Mill", 0, { foundCount: null }),
    listing("de:1", "Mill", 0, { foundCount: 7 }),
  ]);
  expect(cache).toMatchObject({ uid: "de:1", foundCount: 7, alsoListedOn: ["pl:1"] });
});
