import { Map as EngineMap, type MapLibreEvent, setWorkerUrl } from "maplibre-gl";
import { createContext, useContext } from "react";
import type {
  ImagesProps,
  MapEvent,
  MapFeaturesPress,
  MapRegion,
  MapViewProps,
} from "@/platform/map/types";
import { followGround } from "./ground";
import { provideImages } from "./provideImages";
import "./looks";
import { followPresses } from "./presses";

// A script of the project copies it there: a worker needs a file of its own.
setWorkerUrl("/vendor/maplibre-gl-worker.js");

/** Tiles that appear and labels that make way for others do so softly. */
const FADE_MS = 150;

/** One map and what its parts need to know of each other. */
export interface Engine {
  map: EngineMap;
  /** React takes down a map before what stands on it. */
  removed: boolean;
  remove: () => void;
  pressableSources: Map<string, (event: MapEvent<MapFeaturesPress>) => void>;
  images: Map<string, ImagesProps["images"][string]>;
}

/** `styled` once sources and layers can be added. */
export const EngineContext = createContext<{ engine: Engine; styled: boolean } | null>(null);

export function useEngine() {
  const context = useContext(EngineContext);
  if (!context) throw new Error("Stands in a MapView only");
  return context;
}

/** Nothing where the browser can't draw maps. */
export function createEngine(container: HTMLElement, props: () => MapViewProps): Engine | null {
  let map: EngineMap;
  try {
    map = new EngineMap({
      container,
      style: props().mapStyle,
      attributionControl: false,
      fadeDuration: FADE_MS,
    });
  } catch (error) {
    console.warn("[map] this browser can't draw maps", error);
    props().onDidFailLoadingMap?.();
    return null;
  }
  map.on("style.load", () => props().onDidFinishLoadingStyle?.());
  map.on("move", (event) => props().onRegionIsChanging?.({ nativeEvent: regionOf(map, event) }));
  map.on("moveend", (event) => props().onRegionDidChange?.({ nativeEvent: regionOf(map, event) }));
  const stopGround = followGround(map, (available) => props().onGroundChange?.(available));
  const engine: Engine = {
    map,
    removed: false,
    remove() {
      engine.removed = true;
      stopGround();
      map.remove();
    },
    pressableSources: new Map(),
    images: new Map(),
  };
  provideImages(map, engine.images);
  followPresses(engine, {
    onPress: (press) => props().onPress?.({ nativeEvent: press }),
    onLongPress: (press) => props().onLongPress?.({ nativeEvent: press }),
  });
  return engine;
}

function regionOf(map: EngineMap, { originalEvent }: MapLibreEvent): MapRegion {
  const { lng, lat } = map.getCenter();
  const bounds = map.getBounds();
  return {
    center: [lng, lat],
    zoom: map.getZoom(),
    bearing: map.getBearing(),
    pitch: map.getPitch(),
    bounds: [bounds.getWest(), bounds.getSouth(), bounds.getEast(), bounds.getNorth()],
    userInteraction: originalEvent !== undefined,
  };
}
