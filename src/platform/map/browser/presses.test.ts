import { LngLat, Point } from "maplibre-gl";
import { expect, test, vi } from "vitest";
import type { MapPress } from "@/platform/map/types";
import type { Engine } from "./engine";
import { followPresses } from "./presses";

vi.stubGlobal("Element", class {});

test("a long press beyond 180° gives a longitude within ±180°", () => {
  const listeners: Record<string, (event: object) => void> = {};
  const map = { on: (type: string, listener: never) => (listeners[type] = listener) };
  const pressed: MapPress[] = [];
  followPresses({ map } as unknown as Engine, {
    onPress: () => {},
    onLongPress: (press) => pressed.push(press),
  });
  listeners.contextmenu!({
    lngLat: new LngLat(180.5, 10),
    point: new Point(1, 2),
    originalEvent: {},
    preventDefault() {},
  });
  expect(pressed).toEqual([{ lngLat: [-179.5, 10], point: [1, 2] }]);
});
