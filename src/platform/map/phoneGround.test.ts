/*
 * Tests when tiles count as failed and as loaded again, by sending engine log entries through a
 * mocked `LogManager` and advancing fake time. The module under test keeps its last failure and
 * its waiting time between tests.
 */
import { afterEach, expect, test, vi } from "vitest";
import { network } from "@/platform/connection/fake";
import { onTilesChange } from "./phoneGround";

type Log = (entry: { level: string; tag: string; message: string }) => void;

/**
 * Hoisted because the mock factory runs while the imports load, when `phoneGround` already
 * registers its log listener.
 */
const engine = vi.hoisted(() => ({ log: (() => {}) as Log }));
vi.mock("@maplibre/maplibre-react-native", () => ({
  LogManager: { onLog: (listener: Log) => (engine.log = listener) },
}));

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  network.connection = null;
});

const failTile = () => engine.log({ level: "error", tag: "Mbgl", message: "timeout" });

function listen() {
  vi.useFakeTimers();
  vi.spyOn(console, "info").mockImplementation(() => {});
  const heard: boolean[] = [];
  return { heard, stop: onTilesChange((available) => heard.push(available)) };
}

test("the map counts as loaded 15 s after the last failed tile, but not while offline", async () => {
  const { heard, stop } = listen();
  failTile();
  await vi.advanceTimersByTimeAsync(5000);
  failTile();
  // The second failure restarted the wait, so 14 s later nothing is reported yet.
  await vi.advanceTimersByTimeAsync(14_000);
  expect(heard).toEqual([false, false]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(heard).toEqual([false, false, true]);

  network.connection = { type: "none", isInternetReachable: false };
  failTile();
  // This failure comes 15 s after the last, which raises the wait to 2.5 × 15 = 37.5 s. The check
  // at 37.5 s finds no network and waits again, until 75 s: 15 s after the connection returns.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([false, false, true, false]);
  network.connection = { type: "cell", isInternetReachable: true };
  await vi.advanceTimersByTimeAsync(15_000);
  expect(heard).toEqual([false, false, true, false, true]);
  stop();
});

test("the map doesn't count as loaded between the retries of a long outage", async () => {
  const { heard, stop } = listen();
  for (const pauseS of [1, 2, 4, 8, 16, 32, 64, 128]) {
    // Two tiles, one of which fails a little later.
    failTile();
    await vi.advanceTimersByTimeAsync(100);
    // The pause of 100 ms must not shorten the wait: the longest pause counts.
    failTile();
    await vi.advanceTimersByTimeAsync(pauseS * 1000);
  }
  expect(heard).not.toContain(true);
  // The 64 s pause made the wait 2.5 × 64 = 160 s, longer than the 128 s above, but 128 + 60 = 188
  // s exceeds it.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard.at(-1)).toBe(true);

  // The next outage begins with the shortest wait again.
  failTile();
  // That pause of 188 s was longer than the wait of 160 s, which resets it to 15 s.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(heard.slice(-2)).toEqual([false, true]);
  stop();
});
