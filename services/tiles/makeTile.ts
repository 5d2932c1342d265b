/*
 * Builds one vector tile: a single TileWriter is handed from step to step to collect the features,
 * and is encoded only after the last one.
 */
import { addOutlines } from "./outlineLayers.ts";
import { addPlaces } from "./placeLayer.ts";
import { addReserves } from "./reserveLayer.ts";
import { addRoads } from "./roadLayers.ts";
import { addStreets } from "./streetLayers.ts";
import { TileWriter } from "./TileWriter.ts";

export function makeTile(z: number, x: number, y: number): Uint8Array {
  const tile = new TileWriter(z, x, y);
  addOutlines(tile, x, y);
  addReserves(tile);
  addRoads(tile);
  addStreets(tile);
  addPlaces(tile);
  return tile.toBytes();
}
