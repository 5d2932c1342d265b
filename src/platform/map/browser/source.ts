import type { GeoJSONSource as EngineSource } from "maplibre-gl";
import { createContext } from "react";
import type { Engine } from "./engine";

export interface OwnSource {
  id: string;
  /** Its layers come to the map before it does: the first one adds it. */
  add: () => void;
}

export const SourceContext = createContext<OwnSource | null>(null);

export function sendData({ map }: Engine, id: string, data: GeoJSON.GeoJSON) {
  const source = map.getSource<EngineSource>(id);
  if (source) void source.setData(data);
  else map.addSource(id, { type: "geojson", data });
}

export function removeSource({ map }: Engine, id: string) {
  for (const layerId of map.getLayersOrder()) {
    if (map.getLayer(layerId)?.source === id) map.removeLayer(layerId);
  }
  if (map.getSource(id)) map.removeSource(id);
}
