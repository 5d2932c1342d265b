/*
 * Checks how names are compared, when two listings count as one cache, and which listing leads the
 * merged record. The listings are placed by metres east of one fixed point, so each test varies
 * only distance, name and the fields it needs.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";
import { dedupeCaches, nameSimilarity, normalizeName } from "./dedupeCaches";

const HERE = { latitude: 47, longitude: 8 };

/** The uid names the node and a number, as "de:1". */
function listing(uid: string, name: string, eastM = 0, fields: Partial<Geocache> = {}): Geocache {
  return {
    id: uid,
    uid,
    source: "opencaching",
    nodeId: uid.split(":")[0]!,
    code: uid,
    name,
    ...destinationPoint(HERE.latitude, HERE.longitude, 90, eastM),
    type: "traditional",
    size: "small",
    difficulty: 1,
    terrain: 1,
    rawType: "Traditional",
    status: "active",
    hasFullDetail: false,
    descriptionIsHtml: false,
    fetchedAt: 0,
    ...fields,
  };
}

// One decimal digit means a tolerance of 0.05. "the old mill" has 11 letter pairs and "old mill"
// 7, all of them shared, which gives 14 / 18 = 0.78. "x" has no pair at all, hence 0.
test.each([
  ["Mystery: Old Mill", "[Multi] Old mill", 1],
  ["Café", "cafe", 1],
  ["The Old Mill", "Old Mill", 0.78],
  ["Old Mill 1", "Old Mill 2", 0.89],
  ["Старая мельница", "старая  мельница!", 1],
  ["Старая мельница", "Новый мост", 0.17],
  ["♥♥♥", "★★★", 0],
  ["x", "xy", 0],
])("the similarity of %s and %s is %d", (a, b, similarity) => {
  expect(nameSimilarity(a, b)).toBeCloseTo(similarity, 1);
});

test("a type word that is part of the name is kept", () => {
  expect(normalizeName("Mystery Hill")).toBe("mystery hill");
});

test("listings of two nodes with the same name and place are merged", () => {
  // Neither listing has a found count, so the first one in the input leads.
  expect(
    dedupeCaches([listing("pl:1", "Old Mill"), listing("de:1", "Old mill", 50)]),
  ).toMatchObject([{ uid: "pl:1", alsoListedOn: ["opencaching:de"] }]);
  // Just beyond the 60 m allowed for equal names.
  expect(dedupeCaches([listing("pl:1", "Old Mill"), listing("de:1", "Old mill", 61)])).toHaveLength(
    2,
  );
  // Names without letters or digits normalize to nothing and never match, even at the same spot.
  expect(dedupeCaches([listing("pl:1", "***"), listing("de:1", "!!!")])).toHaveLength(2);
});

test("a common cross-listed code counts more than place and name", () => {
  const both = { crossListedGcCode: "X1" };
  const first = listing("pl:1", "Mill", 0, both);
  // 1500 m is too far for a match by name but within the 2000 m allowed for equal codes.
  expect(dedupeCaches([first, listing("de:1", "Bridge", 1500, both)])).toHaveLength(1);
  expect(dedupeCaches([first, listing("de:1", "Mill", 2500, both)])).toHaveLength(2);
});

test("two caches of one node never merge; each merges with its best match, in any order", () => {
  // "Old Mill 1" and "Old Mill 2" have a similarity of 0.89, above the threshold of 0.72, and all
  // five lie within 10 m. Only merging the best matches first keeps the numbers apart. The nine
  // finds make the "pl" listings lead in both orders.
  const listings = [
    listing("pl:1", "Old Mill 1", 0, { foundCount: 9 }),
    listing("pl:2", "Old Mill 2", 10, { foundCount: 9 }),
    listing("de:2", "Old Mill 2", 5, { rating: 2 }),
    listing("de:1", "Old Mill 1", 6, { rating: 1 }),
    listing("nl:2", "Old Mill 2", 7, { recommendations: 2 }),
  ];
  for (const order of [listings, listings.toReversed()]) {
    const caches = dedupeCaches(order).toSorted((a, b) => a.uid.localeCompare(b.uid));
    expect(caches).toMatchObject([
      { uid: "pl:1", rating: 1 },
      { uid: "pl:2", rating: 2, recommendations: 2 },
    ]);
  }
});

test("the listing with the most finds leads the merged record", () => {
  const [cache] = dedupeCaches([
    listing("pl:1", "Mill", 0, { notFoundCount: 3 }),
    listing("de:1", "Mill", 0, { foundCount: 7 }),
  ]);
  // The missing found count of "pl:1" ranks as 0, and its notFoundCount fills the gap in the
  // leader.
  expect(cache).toMatchObject({ uid: "de:1", foundCount: 7, notFoundCount: 3 });
});
