import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { reconnect } from "@/platform/connection/fake";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { buildTrailElevation, isTrailElevationBuilding } from "./buildTrailElevation";
import { startTrailElevationReconciler } from "./elevationReconciler";

/** Each trail has its own longitude, by which the requests tell them apart. */
const trail = (longitude: number): Trail => ({
  pinId: `pin ${longitude}`,
  points: [0, 0.001].map((latitude) => ({ latitude, longitude, t: 0, accuracy: null })),
  startedAt: 0,
  endedAt: 0,
  intervalM: 3,
  elevationPending: true,
});
/**
 * Creates new `points` arrays on every call, so planting the same longitude again counts as a
 * changed trail.
 */
const plant = (...longitudes: number[]) =>
  useAppStore.setState({
    trails: Object.fromEntries(longitudes.map((lng) => [`pin ${lng}`, trail(lng)])),
  });

let failing: number[] = [];
let requested: number[] = [];
let stop = () => {};

// One fake clock for all tests, since the rate limit of the requests outlives a test.
beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  requested = [];
  failing = [];
  vi.stubGlobal("fetch", async (url: string) => {
    const places = new URL(url).searchParams.get("locations")!.split("|");
    const longitude = Number(places[0]!.split(",")[1]);
    requested.push(longitude);
    if (failing.includes(longitude)) return new Response(null, { status: 500 });
    const results = places.map(() => ({ elevation: 100 }));
    return Response.json({ status: "OK", results });
  });
});
afterEach(() => {
  // Comes first, so that emptying `trails` below doesn't start another pass.
  stop();
  useAppStore.setState({ trails: {}, recordingTrailPinId: null });
  vi.unstubAllGlobals();
});

const pass = async () => {
  setAppState("active");
  await vi.advanceTimersByTimeAsync(30_000);
};

test("a failed trail moves to the end, and the others are built", async () => {
  failing = [1];
  plant(1, 2, 3);
  useAppStore.setState({ recordingTrailPinId: "pin 3" });
  stop = startTrailElevationReconciler();
  await pass();
  // Only the first two are compared: saving the profile of trail 2 changes `trails`, which asks
  // for another pass, and that may try trail 1 again.
  expect(requested.slice(0, 2)).toEqual([1, 2]);
  const { trails } = useAppStore.getState();
  expect(trails["pin 2"]!.elevation?.altitudesM).toEqual([100, 100, 100, 100, 100]);
  expect(trails["pin 3"]).toHaveProperty("elevationPending");

  // The reconciler subscribes to `trails` alone, so this change starts nothing; the app state set
  // in `pass` does.
  useAppStore.setState({ recordingTrailPinId: null });
  failing = [];
  requested = [];
  await pass();
  // Trail 1 is still in `failed`, so trail 3 goes first.
  expect(requested).toEqual([3, 1]);
});

test("the heights of a trail are requested once its recording ends", async () => {
  stop = startTrailElevationReconciler();
  await vi.advanceTimersByTimeAsync(0);
  useAppStore.setState({ recordingTrailPinId: "pin 5", recordingPoints: trail(5).points });
  useAppStore.getState().stopTrailRecording();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(requested).toEqual([5]);
});

test("without a network it gives up after two failures, and goes on once it is back", async () => {
  failing = [1, 2, 3, 4];
  plant(1, 2, 3, 4);
  stop = startTrailElevationReconciler();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(requested).toEqual([1, 2]);

  failing = [];
  requested = [];
  reconnect();
  await vi.advanceTimersByTimeAsync(30_000);
  // Failed trails are remembered across passes, so the untried 3 and 4 precede 1 and 2.
  expect(requested).toEqual([3, 4, 1, 2]);
});

test("calls during a build share it, and a trail that changed meanwhile gets no profile", async () => {
  plant(7);
  const first = buildTrailElevation("pin 7");
  expect(buildTrailElevation("pin 7")).toBe(first);
  expect(isTrailElevationBuilding("pin 7")).toBe(true);
  plant(7);
  // The build may wait on the fake clock for the rate limit, so awaiting `first` before moving the
  // time could hang.
  await vi.advanceTimersByTimeAsync(2000);
  await first;
  expect(isTrailElevationBuilding("pin 7")).toBe(false);
  expect(requested).toEqual([7]);
  expect(useAppStore.getState().trails["pin 7"]).not.toHaveProperty("elevation");
});
