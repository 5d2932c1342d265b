/*
 * Checks the geometry behind the search map with numbers close to each limit: how points are
 * framed, when a point counts as hidden, when the user is off centre and how much padding the
 * sheet causes.
 */
import { expect, test } from "vitest";
import { searchLayout, cameraPadding, coveredInsets } from "@/search/layout";
import { fitStop, isAnyHidden, isAwayFrom } from "./viewport";

const at = (latitude: number, longitude: number) => ({ latitude, longitude });

test("places are framed together, close ones at a fixed zoom", () => {
  expect(fitStop([], {})).toBeNull();
  expect(fitStop([at(47, 8)], {})).toMatchObject({ center: [8, 47], zoom: 16 });
  // 0.001° of latitude is about 111 m, below the 150 m limit, so the midpoint is centred; the
  // 0.002° of the next case are about 222 m and are framed by bounds.
  expect(fitStop([at(47, 8), at(47.001, 8)], {})).toMatchObject({ center: [8, 47.0005] });
  expect(fitStop([at(47, 8), at(47.002, 8)], {})).toMatchObject({ bounds: [8, 47, 8, 47.002] });
});

test("a place is hidden outside the map and under the sheet and the bar", () => {
  const viewport = { center: [180, 50] as [number, number], zoom: 8 };
  // These bounds cross the date line: east minus west is -358, which must wrap to a span of 2°.
  const bounds: [number, number, number, number] = [179, 40, -179, 60];
  const covered = { top: 100, bottom: 300, left: 0, right: 0 };
  const size = { width: 400, height: 1000 };
  const isHidden = (latitude: number, longitude: number) =>
    isAnyHidden({ ...viewport, bounds }, [at(latitude, longitude)], covered, size);
  // With 20° over 1000 px, the top hides a share of 0.1 + 0.02 and the bottom 0.3 + 0.02. Latitude
  // 57 lies at 0.15 from the top and 47 at 0.35 from the bottom, both just visible.
  expect([isHidden(50, 180), isHidden(57, -179.5), isHidden(47, 179.5)]).toEqual([
    false,
    false,
    false,
  ]);
  // 58.5 lies at 0.075 from the top, 46 at 0.3 from the bottom, and longitude -178.9 at 1.05 of
  // the width, beyond the right edge.
  expect([isHidden(58.5, 180), isHidden(46, 180), isHidden(50, -178.9)]).toEqual([
    true,
    true,
    true,
  ]);
});

test("the user is away from the centre by more than 16 px", () => {
  // A pixel is 19 m wide at this zoom.
  const viewport = { center: [8, 0] as [number, number], zoom: 12, bounds: [7, -1, 9, 1] as const };
  const isAway = (latitude: number) =>
    isAwayFrom({ ...viewport, bounds: [...viewport.bounds] }, at(latitude, 8), 16);
  // The offsets are about 289 m and 322 m, or 15.1 and 16.9 px.
  expect([isAway(0.0026), isAway(0.0029)]).toEqual([false, true]);
});

// The second sheet would need 574 + 48 = 622 px at the bottom, but the padding stops at 474, which
// leaves 60 px of the map between top and bottom. Beside the map, the sheet's height no longer
// counts and its column pads the left side.
test.each([
  ["over the map", 360, 640, 288, { top: 106, bottom: 336 }],
  ["as tall as the window", 360, 640, 574, { top: 106, bottom: 474 }],
  ["beside the map", 844, 390, 324, { top: 48, bottom: 48, left: 440 }],
])("the camera's padding for a sheet %s", (_, width, height, sheetHeight, padding) => {
  const layout = searchLayout({ width, height, top: 0, bottom: 0, stripHeight: 0 });
  expect(cameraPadding(coveredInsets(layout, sheetHeight, false), false)).toMatchObject(padding);
});
