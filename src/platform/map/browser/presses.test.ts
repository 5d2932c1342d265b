/*
 * Tests double clicks and long presses by calling the handlers that `followPresses` registers on a
 * stub map. `listen` returns those handlers by event type, so a test plays the engine and passes
 * in only the event fields that the code reads.
 */
import { LngLat, Point } from "maplibre-gl";
import { expect, test, vi } from "vitest";
import type { MapPress } from "@/platform/map/types";
import type { Engine } from "./engine";
import { followPresses } from "./presses";

// `isOnMarker` evaluates `instanceof Element`, which would throw without a DOM. The events here
// have no target, so none counts as on a marker.
vi.stubGlobal("Element", class {});

function listen(presses: Parameters<typeof followPresses>[1]) {
  const listeners: Record<string, (event: object) => void> = {};
  const map = {
    on: (type: string, listener: never) => (listeners[type] = listener),
    getCanvasContainer: () => new EventTarget(),
  };
  // With no pressable sources, `pressFeatures` returns before it asks the map for layers, so the
  // stub needs no such methods.
  followPresses({ map, pressableSources: new Map() } as unknown as Engine, presses);
  return listeners;
}

// Compared with the limit of 1000 ms, the gaps are 1300 - 1000 = 300, infinite for a single click,
// and 1300 - 100 = 1200.
test.each([
  ["both clicks", [1000, 1300], true],
  ["only the second click", [1300], false],
  ["the second click, and another one long before", [100, 1300], false],
])("a double click zooms if %s hit the map: %s", (_, clicksMs, zooms) => {
  const listeners = listen({ onPress() {}, onLongPress() {} });
  const at = (timeStamp: number) => ({
    lngLat: new LngLat(8, 47),
    point: new Point(1, 2),
    originalEvent: { timeStamp },
    preventDefault: vi.fn(),
  });
  for (const timeStamp of clicksMs) listeners.click!(at(timeStamp));
  const double = at(1300);
  listeners.dblclick!(double);
  expect(double.preventDefault).toHaveBeenCalledTimes(zooms ? 0 : 1);
});

test("a long press beyond 180° gives a longitude within ±180°", () => {
  const pressed: MapPress[] = [];
  const listeners = listen({ onPress() {}, onLongPress: (press) => pressed.push(press) });
  listeners.contextmenu!({
    lngLat: new LngLat(180.5, 10),
    point: new Point(1, 2),
    originalEvent: {},
    preventDefault() {},
  });
  expect(pressed).toEqual([{ lngLat: [-179.5, 10], point: [1, 2] }]);
});
