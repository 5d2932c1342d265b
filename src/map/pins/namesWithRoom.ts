import { PIN_CHIP_SIZE, PIN_NAME } from "@/map/markers/pinMetrics";
import { projectFromCenter } from "@/map/projectFromCenter";
import type { MapCamera } from "@/map/trailMapView/types";
import type { Pin } from "@/store/types";

interface Box {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

function overlap(a: Box, b: Box): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

function boxAround(x: number, width: number, top: number, height: number): Box {
  return { left: x - width / 2, right: x + width / 2, top, bottom: top + height };
}

/** Nobody measures a text before it is drawn; this is what most take, rather more. */
function nameWidth(name: string): number {
  return Math.min(PIN_NAME.maxWidth, name.length * PIN_NAME.fontSize * 0.6 + 2 * PIN_NAME.padding);
}

/** The pins whose names cover neither another badge nor another name. Those on top come first. */
export function namesWithRoom(
  pins: readonly Pin[],
  camera: MapCamera,
  viewHeight: number,
): ReadonlySet<string> {
  const placed = pins.map((pin) => {
    const { x, y } = projectFromCenter(camera, pin, viewHeight);
    const badge = boxAround(x, PIN_CHIP_SIZE, y - PIN_CHIP_SIZE / 2, PIN_CHIP_SIZE);
    const name = boxAround(x, nameWidth(pin.name), badge.bottom + PIN_NAME.gap, PIN_NAME.height);
    return { id: pin.id, badge, name };
  });
  const shown: typeof placed = [];
  for (const pin of placed.toReversed()) {
    const isFree =
      placed.every(({ id, badge }) => id === pin.id || !overlap(badge, pin.name)) &&
      shown.every(({ name }) => !overlap(name, pin.name));
    if (isFree) shown.push(pin);
  }
  return new Set(shown.map(({ id }) => id));
}
