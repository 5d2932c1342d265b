import { expect, test } from "vitest";
import type { CameraStop, MapRegion } from "@/platform/map/types";
import { CameraDriver } from "./CameraDriver";
import type { OverviewWish } from "./overview";

const WISH: OverviewWish = {
  lines: [],
  route: [],
  places: [{ latitude: 47, longitude: 8 }],
  user: { latitude: 47.1, longitude: 8 },
  more: [],
  frameUser: true,
  auto: false,
  reframeKey: 0,
};
const TOUCH: MapRegion = {
  center: [8, 47],
  zoom: 9,
  bearing: 0,
  pitch: 0,
  bounds: [7, 46, 9, 48],
  userInteraction: true,
};

test("who asks to be in the middle is, whatever lies over the map's edges", () => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(WISH);
  driver.attach({ setStop: (stop) => stops.push(stop) });
  driver.arrange({ top: 100, bottom: 200, right: 80 }, false, false);
  driver.overview(WISH, 0);
  driver.recenter(WISH.user);
  expect(stops.at(-1)).toMatchObject({
    padding: { top: 150, bottom: 150, left: 40, right: 40 },
  });
});

test.each([
  ["is framed again when the phone is turned", false],
  ["stays where somebody has moved it", true],
])("a way on the map %s", (_, isMoved) => {
  const stops: CameraStop[] = [];
  const driver = new CameraDriver(WISH);
  driver.attach({ setStop: (stop) => stops.push(stop) });
  driver.arrange({ top: 100 }, false, false);
  driver.overview(WISH, 0);
  const { bounds } = stops.at(-1)!;
  if (isMoved) driver.onRegion(TOUCH, false, 1000);
  stops.length = 0;
  driver.arrange({ top: 20 }, true, false);
  driver.overview(WISH, 2000);
  expect(stops.map((stop) => [stop.bounds, stop.padding])).toEqual(
    isMoved ? [] : [[bounds, { top: 20 }]],
  );
});
