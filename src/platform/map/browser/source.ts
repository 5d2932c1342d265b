import type { GeoJSONSource as EngineSource } from "maplibre-gl";
import { createContext } from "react";
import { dataChanges } from "./dataChanges";
import type { Engine } from "./engine";

interface OwnSource {
  id: string;
  /** Its layers come to the map before it does: the first one adds it. */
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
  const changes = before && dataChanges(before, data);
  if (!source) map.addSource(id, { type: "geojson", data });
  else if (changes) void source.updateData(changes);
  else void source.setData(data);
}

export function removeSource({ map }: Engine, id: string) {
  for (const layerId of map.getLayersOrder()) {
    if (map.getLayer(layerId)?.source === id) map.removeLayer(layerId);
  }
  if (map.getSource(id)) map.removeSource(id);
}
