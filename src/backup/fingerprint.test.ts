/*
 * Checks that prints outlast the database's way of keeping a record, and that one altered point
 * shows in the print of its list.
 */
import { expect, test } from "vitest";
import { fromJson, toJson } from "../../services/cloud/database/value.ts";
import { differences, fingerprint } from "./fingerprint";

const point = (t: number) => ({ latitude: 46 + t / 1e5, longitude: 7.5, t, accuracy: null });
const walk = {
  pinId: "hut",
  startedAt: -0,
  photoUri: "file:///1.jpg",
  pressureTimeline: [],
  points: Array.from({ length: 1200 }, (_, at) => point(at)),
};

test("a record is the same after its way through the cloud", () => {
  const copy = toJson(fromJson(JSON.parse(JSON.stringify(walk)), 0)) as typeof walk;
  // The photo's path differs here, but fingerprint skips that member; -0 counts as 0, and an empty
  // list as absent.
  expect(fingerprint({ ...copy, photoUri: null })).toEqual(fingerprint(walk));
});

test("one point that has changed is noticed wherever it lies", () => {
  const changed = { latitude: -46.00007, longitude: -7.5 };
  // Points are hashed in pieces of 500: 499 ends the first, 500 begins the second, and 1199 ends
  // the short third.
  for (const at of [0, 7, 499, 500, 777, 1199]) {
    const points = walk.points.with(at, { ...walk.points[at]!, ...changed });
    expect(differences(fingerprint(walk), fingerprint({ ...walk, points }))).toEqual(["points"]);
  }
});
