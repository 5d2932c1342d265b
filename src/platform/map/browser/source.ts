/*
 * Adds, updates and removes a GeoJSON source of the engine, and hands the enclosing source to its
 * layers through a context that is null outside one.
 */
import type { GeoJSONSource as EngineSource } from "maplibre-gl";
import { createContext } from "react";
import { dataChanges } from "./dataChanges";
import type { Engine } from "./engine";

interface OwnSource {
  id: string;
  /** Adds the source to the map. Layers call it, because their effects run before the source's. */
  add: () => void;
}

export const SourceContext = createContext<OwnSource | null>(null);

export function sendData(
  { map }: Engine,
  id: string,
  before: GeoJSON.GeoJSON | null,
  data: GeoJSON.GeoJSON,
) {
  const source = map.getSource<EngineSource>(id);
  // Null without earlier data; any falsy result makes an existing source take the full data.
  const changes = before && dataChanges(before, data);
  if (!source) map.addSource(id, { type: "geojson", data });
  else if (changes) void source.updateData(changes);
  else void source.setData(data);
}

export function removeSource({ map }: Engine, id: string) {
  // Layers go first, as the engine refuses to remove a source that a layer still uses.
  for (const layerId of map.getLayersOrder()) {
    if (map.getLayer(layerId)?.source === id) map.removeLayer(layerId);
  }
  if (map.getSource(id)) map.removeSource(id);
}
