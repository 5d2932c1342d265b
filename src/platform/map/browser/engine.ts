import type { Map as EngineMap, Marker as EngineMarker } from "maplibre-gl";
import { createContext, useContext } from "react";
import type { ImagesProps, MapEvent, MapFeaturesPress, MarkerAnchor } from "@/platform/map/types";

/** One map and what its parts need to know of each other. */
export interface Engine {
  map: EngineMap;
  /** React takes down a map before what stands on it. */
  removed: boolean;
  remove: () => void;
  pressableSources: Map<string, (event: MapEvent<MapFeaturesPress>) => void>;
  createMarker: (element: HTMLElement, anchor: MarkerAnchor) => EngineMarker;
  images: Map<string, ImagesProps["images"][string]>;
}

/** `styled` once sources and layers can be added. */
export const EngineContext = createContext<{ engine: Engine; styled: boolean } | null>(null);

export function useEngine() {
  const context = useContext(EngineContext);
  if (!context) throw new Error("Stands in a MapView only");
  return context;
}
