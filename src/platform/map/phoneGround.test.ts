import { afterEach, expect, test, vi } from "vitest";
import { network } from "@/platform/connection/fake";
import { onTilesChange } from "./phoneGround";

type Log = (entry: { level: string; tag: string; message: string }) => void;

const engine = vi.hoisted(() => ({ log: (() => {}) as Log }));
vi.mock("@maplibre/maplibre-react-native", () => ({
  LogManager: { onLog: (listener: Log) => (engine.log = listener) },
}));

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  network.connection = null;
});

test("the map counts as loaded 15 s after the last failed tile, but not while offline", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "info").mockImplementation(() => {});
  const failTile = () => engine.log({ level: "error", tag: "Mbgl", message: "timeout" });
  const heard: boolean[] = [];
  const stop = onTilesChange((available) => heard.push(available));
  failTile();
  await vi.advanceTimersByTimeAsync(14_000);
  failTile();
  await vi.advanceTimersByTimeAsync(14_000);
  expect(heard).toEqual([false, false]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(heard).toEqual([false, false, true]);

  network.connection = { type: "none", isInternetReachable: false };
  failTile();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([false, false, true, false]);
  network.connection = { type: "cell", isInternetReachable: true };
  await vi.advanceTimersByTimeAsync(15_000);
  expect(heard).toEqual([false, false, true, false, true]);
  stop();
});
