import { districtsIn } from "../streets/lattice.ts";
import { streetsOf, type StreetClass } from "../streets/district.ts";
import type { TileWriter } from "./TileWriter.ts";

const FROM_ZOOM: Record<StreetClass, number> = {
  primary: 8,
  secondary: 10,
  tertiary: 11,
  minor: 12,
  service: 13,
  track: 13,
};

export function addStreets(tile: TileWriter) {
  if (tile.z < 10) return;
  for (const district of districtsIn(tile.box)) {
    for (const street of streetsOf(district)) {
      if (tile.z < FROM_ZOOM[street.class]) continue;
      tile.line("transportation", street.points, { class: street.class });
    }
  }
}
