/*
 * Checks that staged data changes what the app shows while the user's own state stays as it was.
 * Both tests share one store and one running startStagedData, so they depend on their order: the
 * first switches the mock data off again before the second stages a fixture.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { fromLiveFix } from "@/location/sharedLocation";
import { shownLocation } from "@/location/shownLocation";
import { fixAt } from "@/platform/location/fake";
import { useAppStore } from "@/store/appStore";
import { fixtureNowMs, isScreenshotModeActive } from "@/store/screenshotMode";
import { asShown } from "@/store/staged";
import { MOCK_TRAIL_USER_LOCATION, MOCK_USER_LOCATION } from "./mockData";
import { startStagedData } from "./startStagedData";

vi.mock("react-native", () => ({ Image: {} }));
// Mock data is staged only if DEV_TAB_ENABLED is true.
vi.mock("@/platform/buildFlags", () => ({ DEV_TAB_ENABLED: true, SCREENSHOT_MODE_ENABLED: true }));

/**
 * Kept as an object, so that toBe can prove the real position was neither replaced nor copied.
 */
const here = fromLiveFix(fixAt(46.5, 7.9));
let stop: () => void;
beforeAll(() => {
  useAppStore.getState().setSharedUserLocation(here);
  stop = startStagedData();
});
afterAll(() => stop());

const state = () => useAppStore.getState();
const shown = () => asShown(state());

test("mock data changes the position on screen, but not for rallies or recordings", () => {
  state().setDevShowMockData(true);
  expect(shownLocation()).toMatchObject(MOCK_USER_LOCATION);
  state().setActiveNavigationPinId("mock-4");
  expect(shownLocation()).toMatchObject(MOCK_TRAIL_USER_LOCATION);
  expect(state().sharedUserLocation).toBe(here);
  // Ten mock pins are shown while the user's own list stays empty.
  expect([shown().pins.length, state().pins.length]).toEqual([10, 0]);
  state().setActiveNavigationPinId(null);
  state().setDevShowMockData(false);
  expect(shownLocation()).toBe(here);
});

test("a fixture replaces clock, position, pins and settings while it is active", () => {
  state().setActiveScreenshotFixtureId("shot-03-pin-list");
  expect(isScreenshotModeActive()).toBe(true);
  expect(new Date(fixtureNowMs()).toTimeString()).toMatch(/^12:48:00/);
  // The last of ten pins has index 9, and a minute lies between neighbours.
  expect(shown().pins.at(-1)!.createdAt).toBe(fixtureNowMs() - 9 * 60_000);
  expect(shown().pinSortMode).toBe("nearby");
  expect(shown().locationPermissionStatus).toBe("granted");
  expect(state().sharedUserLocation).toBe(here);
  // An unknown id stages nothing, and asShown then returns the state object itself.
  state().setActiveScreenshotFixtureId("gone");
  expect(isScreenshotModeActive()).toBe(false);
  expect(asShown(state())).toBe(state());
});
