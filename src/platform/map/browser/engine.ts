import type { Map as EngineMap, Marker as EngineMarker } from "maplibre-gl";
import { createContext, useContext } from "react";
import type { ImagesProps, MapEvent, MapFeaturesPress, MarkerAnchor } from "@/platform/map/types";

/** A map and the state that its sources, layers, markers and images share. */
export interface Engine {
  map: EngineMap;
  /**
   * True once the map is removed or has lost the GPU: leave it alone then. React cleans up the map
   * before its children.
   */
  removed: boolean;
  remove: () => void;
  pressableSources: Map<string, (event: MapEvent<MapFeaturesPress>) => void>;
  createMarker: (element: HTMLElement, anchor: MarkerAnchor) => EngineMarker;
  images: Map<string, ImagesProps["images"][string]>;
}

/** `styled` is true once sources and layers can be added. */
export const EngineContext = createContext<{ engine: Engine; styled: boolean } | null>(null);

export function useEngine() {
  const context = useContext(EngineContext);
  if (!context) throw new Error("Stands in a MapView only");
  return context;
}
