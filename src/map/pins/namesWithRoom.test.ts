import { expect, test } from "vitest";
import type { LngLat } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { namesWithRoom } from "./namesWithRoom";

const camera = { center: [0, 0] as LngLat, zoom: 15, bearing: 0, pitch: 0 };
const DEG_PER_PX = 360 / (512 * 2 ** 15);
const pin = (name: string, x: number, y: number) =>
  ({ id: name, name, longitude: x * DEG_PER_PX, latitude: -y * DEG_PER_PX }) as Pin;

test("of neighbours those on top keep their names, and no name covers a badge", () => {
  const pins = [
    pin("Further on", 120, 0),
    // Its name would lie under the next one's.
    pin("Beside it", 50, 0),
    pin("Last place", 0, 0),
    pin("Above", 0, 300),
    // Where the name of the one above would be.
    pin("Below", 0, 335),
  ];
  expect(namesWithRoom(pins, camera, 800)).toEqual(["Below", "Last place", "Further on"]);
});
