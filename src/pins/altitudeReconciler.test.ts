import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { NoElevationError } from "@/location/elevation/ElevationLookupError";
import { getElevation } from "@/location/elevation/lookup";
import { setAppState } from "@/platform/appState/fake";
import { useAppStore } from "@/store/appStore";
import type { NewPin } from "@/store/types";
import { startAltitudeReconciler } from "./altitudeReconciler";

vi.mock("@/location/elevation/lookup", async (importActual) => ({
  ...(await importActual<typeof import("@/location/elevation/lookup")>()),
  getElevation: vi.fn(),
}));

const HOUR_MS = 3_600_000;
const lookup = vi.mocked(getElevation);
const store = () => useAppStore.getState();
const pin = (latitude: number, more: Partial<NewPin> = {}): string =>
  store().addPin({
    name: "",
    latitude,
    longitude: 8,
    category: "",
    photoUri: null,
    altitudePending: true,
    ...more,
  });
const knowPressure = (hoursAgo: number) =>
  store().setElevationAnchor({
    p0Hpa: 1013.25,
    capturedAt: Date.now() - hoursAgo * HOUR_MS,
    lat: 0,
    lng: 0,
    altitudeMsl: 0,
  });
const altitudes = () =>
  store()
    .pins.map(({ altitudeMsl }) => altitudeMsl)
    .reverse();

let stop: () => void;
// One clock for all tests, since the time of the last request is remembered from test to test.
beforeAll(() => void vi.useFakeTimers());
beforeEach(async () => {
  await vi.advanceTimersByTimeAsync(2000);
  useAppStore.setState(useAppStore.getInitialState());
  lookup.mockReset().mockImplementation(async (latitude) => {
    if (latitude > 60) throw new NoElevationError();
    return { altitudeMsl: latitude * 10, accuracyMeters: 10, source: "test", fetchedAt: 0 };
  });
});
afterEach(() => stop());

test("requests are a second apart; thirty pins take two passes, a minute apart", async () => {
  for (let at = 0; at < 30; at++) pin(at);
  stop = startAltitudeReconciler();
  await vi.advanceTimersByTimeAsync(24 * 1100);
  expect(lookup).toHaveBeenCalledTimes(25);
  await vi.advanceTimersByTimeAsync(59_000);
  expect(lookup).toHaveBeenCalledTimes(25);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(store().pendingAltitudePinIds).toEqual([]);
  expect(altitudes().at(-1)).toBe(290);
});

test("a place without data stays pending, and the next pins are looked up", async () => {
  const [north] = [pin(65), pin(47)];
  stop = startAltitudeReconciler();
  await vi.advanceTimersByTimeAsync(2000);
  expect(altitudes()).toEqual([undefined, 470]);
  expect(store().pendingAltitudePinIds).toEqual([north]);
  await vi.advanceTimersByTimeAsync(10 * 60_000);
  expect(lookup).toHaveBeenCalledTimes(2);
});

test("an unreachable service ends the pass; pins with an air pressure get a barometric altitude", async () => {
  lookup.mockRejectedValue(new Error("offline"));
  knowPressure(2);
  pin(46, { pressureAtSave: 900 });
  pin(47, { pressureAtSave: 900 });
  stop = startAltitudeReconciler();
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect(altitudes()).toEqual([expect.closeTo(988, -1), undefined]);
  lookup.mockResolvedValue({ altitudeMsl: 5, accuracyMeters: 10, source: "", fetchedAt: 0 });
  setAppState("active");
  await vi.advanceTimersByTimeAsync(0);
  expect(altitudes()[1]).toBe(5);
});

test("an old pressure reference is not used", async () => {
  lookup.mockRejectedValue(new Error("offline"));
  knowPressure(6);
  pin(46, { pressureAtSave: 900 });
  stop = startAltitudeReconciler();
  await vi.advanceTimersByTimeAsync(1000);
  expect(altitudes()).toEqual([undefined]);
});
