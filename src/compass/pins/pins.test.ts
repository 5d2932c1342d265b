/*
 * Checks placement, clustering, opacities, the choice of the active pin and the tiles of the tray
 * by plain function calls, without rendering. Pins are built from a bearing and a distance as seen
 * from one fixed user, so the expected groups can be worked out from the numbers in each test.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { examplePin } from "@/store/examplePin";
import { activeIndexAt } from "./activePin";
import { computeSigmaDeg, type PlacedPins, placePins } from "./compassPins";
import { markerLook, uncertaintyArcOpacity } from "./markerLook";
import { trayTiles } from "./trayTiles";

const USER = { latitude: 47, longitude: 8, accuracyM: 5 };

const pinAt = (name: string, bearingDeg: number, distanceM: number) => ({
  pin: examplePin({
    name,
    ...destinationPoint(USER.latitude, USER.longitude, bearingDeg, distanceM),
  }),
  opacityScale: 1,
});
/**
 * The avatar alone makes an entry a member: it lowers the minimum distance and gives precedence in
 * a cluster.
 */
const memberAt = (name: string, bearingDeg: number, distanceM: number, opacityScale = 1) => ({
  ...pinAt(name, bearingDeg, distanceM),
  avatar: { uri: null, icon: "user" },
  opacityScale,
});
const namesOf = (placed: readonly { pin: { name: string } }[]) => placed.map(({ pin }) => pin.name);
const clusterNames = ({ compassPins, clusters }: PlacedPins) =>
  clusters.map(({ memberIndices }) => namesOf(memberIndices.map((index) => compassPins[index]!)));

test("pins within 60 m are in the tray, the nearest 20 others on the dial", () => {
  // The nearest come last, from 2000 m down to 1760 m, so the expected order shows that the
  // entries get sorted.
  const crowd = Array.from({ length: 25 }, (_, i) => pinAt(`far ${i}`, i * 14, 2000 - i * 10));
  const near = [pinAt("door", 0, 59), pinAt("tap", 90, 3)];
  const placed = placePins([...crowd, ...near], USER, null);
  expect(namesOf(placed.near)).toEqual(["tap", "door"]);
  expect(placed.compassPins).toHaveLength(20);
  expect(namesOf(placed.compassPins).slice(0, 2)).toEqual(["far 24", "far 23"]);
  // Slightly above the limit, since the distance is computed back from coordinates and could come
  // out just below 60.
  expect(namesOf(placePins([pinAt("edge", 0, 60.01)], USER, null).compassPins)).toEqual(["edge"]);
  expect(placePins(crowd, USER, 1000)).toEqual({ compassPins: [], near: [], clusters: [] });
});

test("pins in almost the same direction share a chip, also across north", () => {
  const pins = [
    pinAt("lake", 356, 300),
    pinAt("hut", 3, 400),
    pinAt("peak", 5, 500),
    pinAt("pass", 349, 600),
  ];
  // Entries are compared with the primary one only. From the lake at 356 the hut is 7 degrees away
  // and the pass 7 to the other side, so both join, though 14 apart. The peak is 9 away and starts
  // its own cluster.
  expect(clusterNames(placePins(pins, USER, null))).toEqual([["lake", "hut", "pass"], ["peak"]]);
});

test("members stay on the dial down to 20 m, and lead the cluster of their direction", () => {
  const placed = placePins(
    [pinAt("tent", 90, 25), memberAt("Ann", 90, 25), memberAt("Bob", 0, 19)],
    USER,
    null,
  );
  // At the same 25 m the member is beyond its limit of 20, while the tent is below the 60 for
  // pins.
  expect(namesOf(placed.compassPins)).toEqual(["Ann"]);
  expect(namesOf(placed.near)).toEqual(["Bob", "tent"]);

  // The last one is near the person, not the pin that came first.
  const row = [pinAt("lake", 10, 300), memberAt("Cleo", 16, 400), pinAt("hut", 23, 500)];
  const inRow = placePins(row, USER, null);
  // Cleo, 6 degrees from the lake, takes over the lead. The hut is then 7 from her and joins,
  // though it is 13 from the lake.
  expect(clusterNames(inRow)).toEqual([["Cleo", "lake", "hut"]]);
  expect(inRow.clusters[0]).toMatchObject({
    primaryPin: { name: "Cleo" },
    memberIndices: [1, 0, 2],
  });
});

test.each([
  ["neither accuracy known", undefined, undefined, 100, 13.13],
  ["null counts as unknown", null, null, 100, 13.13],
  ["both known", 4, 5, 60, 6.09],
  ["at the pin", undefined, null, 0, 90],
])("the angular error of a bearing: %s", (_, pinM, userM, distanceM, sigmaDeg) => {
  // The defaults of 20 and 12 m combine to 23.3 m, which at 100 m spans 13.13 degrees. At distance
  // 0 `atan2` gives 90 instead of dividing by zero.
  expect(computeSigmaDeg(pinM, userM, distanceM)).toBeCloseTo(sigmaDeg, 2);
});

test("a chip fades with the distance and with the error of its bearing", () => {
  const look = (distance: number, sigmaDeg: number, nearestM: number, pin = pinAt("hut", 0, 0)) =>
    markerLook({ ...pin, bearing: 0, distance, sigmaDeg }, nearestM);
  // Ten times the nearest distance is 0.4706 of the way on the logarithmic scale, and 1 - 0.8 *
  // 0.4706 = 0.6235.
  expect(look(1500, 0, 150).proximityOpacity).toBeCloseTo(0.6235, 3);
  // 200 times as far is past the end of the scale, so the opacity stays at its minimum.
  expect(look(30_000, 0, 150).proximityOpacity).toBeCloseTo(0.2);
  // About 21.24 degrees, which softens by 0.416: the opacity falls from 1 to 0.792, and the
  // member's 0.55 makes it 0.436.
  const vagueDeg = computeSigmaDeg(null, null, 60);
  expect(look(60, vagueDeg, 60, memberAt("Ann", 0, 0, 0.55)).proximityOpacity).toBeCloseTo(
    0.436,
    3,
  );
  const vague = look(60, vagueDeg, 60);
  expect(vague.proximityOpacity).toBeCloseTo(0.792, 3);
  expect(vague.staticHaloOpacity).toBeCloseTo(0.117, 3);
  // The ramp from 2 to 6 degrees gives 0, half and all of 0.28; softening adds up to 0.35 beyond
  // 15.
  expect([2, 4, 6, 15, 60].map(uncertaintyArcOpacity)).toEqual([0, 0.14, 0.28, 0.28, 0.63]);
});

test.each([
  ["between two pins the closer one", 101.5, -1, 0],
  ["closer to the second pin", 102, 0, 1],
  ["the active pin until it is too far off", 92, 0, 0],
  ["no new pin at the same angle", 92, -1, -1],
  ["none once the active pin is too far off", 91, 0, -1],
  ["after a whole turn, across north", 718, -1, 2],
])("which pin the phone points at: %s", (_, headingDeg, before, active) => {
  // At 101.5 the first two are equally near and the first one wins. At 92 the first is 8 away,
  // within the 9 that keep a pin but not the 4 that pick one; at 91 it is exactly 9, which no
  // longer counts. 718 is one degree from -3 after two whole turns.
  expect(activeIndexAt(headingDeg, [100, 103, -3], before)).toBe(active);
});

test.each([
  ["one", 1, 400, { shown: 1, more: 0 }],
  ["as many as it holds", 5, 400, { shown: 5, more: 0, pitch: 66 }],
  ["more", 7, 400, { shown: 5, more: 2, pitch: 66 }],
  // The room on a window 360 px wide, beside the floating button.
  ["more on a small phone", 7, 252, { shown: 5, more: 2, pitch: 43.2 }],
  ["more than fit the smallest phones", 5, 200, { shown: 3, more: 2 }],
])("the tray of nearby pins with %s", (_, pinCount, roomPx, tiles) => {
  // Compares only the listed properties, so the cases without a pitch leave it open.
  expect(trayTiles(pinCount, roomPx)).toMatchObject(tiles);
});
