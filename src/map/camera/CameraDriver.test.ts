/*
 * Feeds the camera driver with content, view sizes and touches, and records each camera stop it
 * sends. The time is passed to `overview` and `onRegion` as a number, so a test can let seconds
 * pass without waiting; fake timers are needed only for the delayed second framing. Most tests
 * frame once, empty the record and then look at what a single change adds.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { CameraStop, MapRegion } from "@/platform/map/types";
import { CameraDriver } from "./CameraDriver";
import type { OverviewContent } from "./overview";

const CONTENT: OverviewContent = {
  trail: [],
  route: [],
  places: [{ latitude: 47, longitude: 8 }],
  user: { latitude: 47.1, longitude: 8 },
  isUserRough: false,
  fitContent: [],
  isGroup: false,
  frameUser: true,
  autoFrame: false,
  reframeKey: 0,
};
afterEach(() => vi.useRealTimers());

/**
 * `userInteraction` marks the region as moved by hand, which the driver has to respect from then
 * on.
 */
const TOUCH: MapRegion = {
  center: [8, 47],
  zoom: 9,
  bearing: 0,
  pitch: 0,
  bounds: [7, 46, 9, 48],
  userInteraction: true,
};

test("recentring puts the user in the middle of the view, whatever the padding", () => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(CONTENT, { setStop: (stop) => stops.push(stop) });
  driver.setLayout({ top: 100, bottom: 200, right: 80 }, 360, 640, false);
  driver.overview(CONTENT, 0);
  driver.recenter(CONTENT.user);
  // Each pair keeps its sum, 100 + 200 = 150 + 150 and 0 + 80 = 40 + 40, so the free area keeps
  // its size but lies in the middle.
  expect(stops.at(-1)).toMatchObject({
    padding: { top: 150, bottom: 150, left: 40, right: 40 },
  });
});

test.each([
  ["is framed again", false],
  ["stays where the user has moved it", true],
])("after a change of the view's size the overview %s", (_, isMoved) => {
  vi.useFakeTimers();
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(CONTENT, { setStop: (stop) => stops.push(stop) });
  driver.setLayout({ top: 100 }, 360, 640, false);
  driver.overview(CONTENT, 0);
  const { bounds } = stops.at(-1)!;
  if (isMoved) driver.onRegion(TOUCH, false, 1000);
  stops.length = 0;
  driver.setLayout({ top: 20 }, 360, 300, false);
  driver.overview(CONTENT, 2000);
  const framed = [bounds, { top: 20 }];
  const frames = () => stops.map((stop) => [stop.bounds, stop.padding]);
  expect(frames()).toEqual(isMoved ? [] : [framed]);
  // Android resizes the map a moment after the view.
  vi.runAllTimers();
  expect(frames()).toEqual(isMoved ? [] : [framed, framed]);
});

// The number is the count of stops wanted from two calls with the same better position: the second
// call must add none.
test.each([
  ["goes there", () => {}, 1],
  ["stays where the user has moved it", (map: CameraDriver) => map.onRegion(TOUCH, false, 1000), 0],
  ["goes on showing everything", (map: CameraDriver) => map.fitAll(), 0],
  ["centres the user again", (map: CameraDriver) => map.recenter(CONTENT.user), 1],
])("at the first better position, a map that opened at a rough one %s", (_, use, frames) => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(CONTENT, { setStop: (stop) => stops.push(stop) });
  driver.overview({ ...CONTENT, isUserRough: true }, 0);
  use(driver);
  stops.length = 0;
  const user = { latitude: 47.2, longitude: 8 };
  for (const nowMs of [2000, 3000]) driver.overview({ ...CONTENT, user }, nowMs);
  // Bounds are west, south, east, north, so index 3 is the north edge, where the user is.
  expect(stops.map(({ bounds }) => bounds![3].toFixed(2))).toEqual(Array(frames).fill("47.20"));
});

// The walk leaves the old edge at 47.1 in steps of 0.0008°, about 90 m; 47.4 is some 33 km away.
test.each([
  ["shows the user after a gap without a position", [47.4], false, ["47.40"]],
  ["stays while the user walks out of its frame", [47.1008, 47.1016, 47.1024], false, []],
  ["stays after a gap where the user has moved it", [47.4], true, []],
])("an overview %s", (_, latitudes, isMoved, norths) => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(CONTENT, { setStop: (stop) => stops.push(stop) });
  driver.overview(CONTENT, 0);
  if (isMoved) driver.onRegion(TOUCH, false, 1000);
  stops.length = 0;
  driver.overview({ ...CONTENT, user: null }, 2000);
  for (const latitude of latitudes) {
    driver.overview({ ...CONTENT, user: { latitude, longitude: 8 } }, 2000);
  }
  expect(stops.map(({ bounds }) => bounds![3].toFixed(2))).toEqual(norths);
});

test("fitting places near a pole asks for latitudes that the map has", () => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(CONTENT, { setStop: (stop) => stops.push(stop) });
  const fitContent = [78, -34].map((latitude) => ({ latitude, longitude: 15 }));
  driver.overview({ ...CONTENT, fitContent }, 0);
  driver.fitAll();
  // The south edge lies 13.4° beyond the place at −34°. The same margin in the north would give
  // 91.4°, past the pole, so that edge has to stay within Web Mercator, which ends at about
  // 85.05°.
  const [, south, , north] = stops.at(-1)!.bounds!;
  expect(south).toBeCloseTo(-47.4, 1);
  expect(north).toBeGreaterThan(78);
  expect(north).toBeLessThan(85.06);
});
