import { EventEmitter } from "node:events";
import type { Map as EngineMap } from "maplibre-gl";
import { expect, test, vi } from "vitest";
import { followGround } from "./ground";

test("a map that has lost the GPU isn't asked for its tiles", () => {
  vi.useFakeTimers();
  const network = new EventTarget();
  vi.stubGlobal("window", network);
  // Without a `style`, as after a lost GPU: a look at its tiles throws.
  const map = new EventEmitter();
  followGround(map as unknown as EngineMap, () => {});
  map.emit("error", { sourceId: "streets", error: new Error("Failed to fetch") });
  map.emit("webglcontextlost");
  expect(() => vi.advanceTimersByTime(60_000)).not.toThrow();
  expect(vi.getTimerCount()).toBe(0);
});
