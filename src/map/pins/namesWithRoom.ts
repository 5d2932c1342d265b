/*
 * Chooses the names that can be drawn without covering a badge or each other. Each place is
 * projected to the screen and gets two boxes, one for its badge and one for the name below. Names
 * then claim room one by one, from the last place to the first.
 */
import { PIN_CHIP_SIZE, PIN_NAME } from "@/map/markers/pinMetrics";
import { projectFromCenter } from "@/map/projectFromCenter";
import type { MapCamera } from "@/map/trailMapView/types";
import type { LatLng } from "@/geo/types";

interface Named extends LatLng {
  id: string;
  name: string;
}

interface Box {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

function overlap(a: Box, b: Box): boolean {
  "worklet";
  // Boxes that merely touch don't overlap.
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

function boxAround(x: number, width: number, top: number, height: number): Box {
  "worklet";
  return { left: x - width / 2, right: x + width / 2, top, bottom: top + height };
}

/** Estimated: a text can't be measured before it is drawn. */
function nameWidth(name: string): number {
  "worklet";
  // Ten characters give 10 × 11 × 0.6 + 12 = 78 px; from 18 on, the maximum of 130 px applies.
  return Math.min(PIN_NAME.maxWidth, name.length * PIN_NAME.fontSize * 0.6 + 2 * PIN_NAME.padding);
}

/** Ids of the places whose names overlap no other badge or name; later places win. */
export function namesWithRoom(
  places: readonly Named[],
  camera: MapCamera,
  viewHeight: number,
): readonly string[] {
  "worklet";
  const placed = places.map((place) => {
    const { x, y } = projectFromCenter(camera, place, viewHeight);
    const badge = boxAround(x, PIN_CHIP_SIZE, y - PIN_CHIP_SIZE / 2, PIN_CHIP_SIZE);
    const name = boxAround(x, nameWidth(place.name), badge.bottom + PIN_NAME.gap, PIN_NAME.height);
    return { id: place.id, badge, name };
  });
  const shown: typeof placed = [];
  for (let i = placed.length - 1; i >= 0; i--) {
    const place = placed[i]!;
    // The place's own badge is skipped by id, so ids must be unique. A name without room isn't
    // kept and blocks no other.
    const isFree =
      placed.every(({ id, badge }) => id === place.id || !overlap(badge, place.name)) &&
      shown.every(({ name }) => !overlap(name, place.name));
    if (isFree) shown.push(place);
  }
  return shown.map(({ id }) => id);
}
