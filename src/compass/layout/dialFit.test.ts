/*
 * Checks the dial's fit on windows of known size: its scale in a column, the room between its
 * button and the tray, and its radius in a corner.
 */
import { expect, test } from "vitest";
import { fitDialInColumn, fitDialInCorner } from "./dialFit";

const insets = { top: 24, bottom: 48, hasWeather: false };

// On the phone the width decides, (360 - 32) / (2 * DIAL_REACH). On the tablet the cap does, 480 /
// 408. On the low screen the height would allow only about 0.41, so the minimum of 0.55 holds.
test.each([
  ["a phone: as wide as the screen", 360, 780, 128, 0.7257],
  ["a tablet: of the maximum size", 800, 1280, 128, 1.1765],
  ["a low screen: of the minimum size", 360, 600, 115.2, 0.55],
])("the dial of %s", (_, width, height, tabBarClearance, compassScale) => {
  const fit = fitDialInColumn({ width, height, ...insets, tabBarClearance });
  expect(fit.compassScale).toBeCloseTo(compassScale, 4);
});

test.each([
  ["a small phone", 640, 94.6, false],
  ["a small phone with the weather", 640, 94.6, true],
  ["a phone with the weather", 780, 128, true],
])("on %s the dial's button ends above the tray", (_, height, tabBarClearance, hasWeather) => {
  const room = { width: 360, height, top: 0, bottom: 0, tabBarClearance, hasWeather };
  const { compassScale, bottomPadding } = fitDialInColumn(room);
  const [header, details, button] = [60, hasWeather ? 61 : 46, 76];
  const dialHeight = 408 * compassScale + button;
  const free = room.height - bottomPadding - header - details - dialHeight;
  expect(free).toBeGreaterThan(0);
  const trayTop = room.height - room.tabBarClearance - 12 - 76;
  // The column centres its content, so half of the free height lies below the button. At 640
  // without weather 32 are free, and the button ends 8 above the tray.
  expect(trayTop - (room.height - bottomPadding - free / 2)).toBeGreaterThan(6);
});

test("on a phone held sideways the dial fills its corner and keeps clear of the tab bar", () => {
  const room = {
    width: 844,
    height: 390,
    top: 0,
    bottom: 0,
    tabBarClearance: 91.2,
    hasWeather: false,
  };
  const reach = fitDialInCorner(room);
  expect(reach).toBeGreaterThan(155);
  const barCorner = { x: (844 - (5 * 58 + 16) * 0.8) / 2, y: 390 - 91.2 };
  // The dial's centre is 16 plus its radius away from both edges. With a radius of about 159.3,
  // the bar's corner is about 175.3 from it.
  const away = Math.hypot(barCorner.x - 16 - reach, barCorner.y - 16 - reach);
  expect(away).toBeCloseTo(reach + 16, 5);
});
