/*
 * Checks when a frame camera replays its last stop, using a fake engine that records the stops it
 * is given.
 */
import { expect, test } from "vitest";
import type { CameraStop } from "@/platform/map/types";
import { createFrameCamera } from "./frameCamera";

test("the last movement is repeated for a new map and for its first style, not for later ones", () => {
  const camera = createFrameCamera();
  const stops: CameraStop[] = [];
  const attach = () => camera.attach({ setStop: (stop) => stops.push(stop) });
  // Empties the list as it reads it, so each expectation sees just the stops since the previous
  // one.
  const taken = () => stops.splice(0).map(({ zoom, duration }) => [zoom, duration]);

  camera.setStop({ zoom: 5, duration: 600 });
  for (const load of [attach, camera.onStyleLoaded]) {
    load();
    expect(taken()).toEqual([[5, 0]]);
  }
  // For instance the dark style, at nightfall.
  camera.onStyleLoaded();
  expect(taken()).toEqual([]);
  attach();
  camera.onStyleLoaded();
  expect(taken()).toEqual([
    [5, 0],
    [5, 0],
  ]);
});
