/*
 * Builds a MapLibre map in the container and connects its events to the view's props. Handlers
 * call `props()` at each event and so reach the latest callbacks without being attached again,
 * while the style and `staysNorthUp` are read just once. The returned engine also holds the press
 * handlers and images, two maps that start empty and are filled by the components on the map.
 */
import {
  getVersion,
  Map as EngineMap,
  type JumpToOptions,
  type MapLibreEvent,
  Marker,
  setWorkerUrl,
} from "maplibre-gl";
import type { MapRegion, MapViewProps } from "@/platform/map/types";
import type { Engine } from "./engine";
import { followGround } from "./ground";
import { followPresses } from "./presses";
import "./looks";
import { provideImages } from "./provideImages";

// The worker needs a file of its own; a project script copies it to this path.
setWorkerUrl(`/vendor/maplibre-gl-worker-${getVersion()}.js`);

/** Fade time of tiles and labels that appear or disappear. */
const FADE_MS = 150;

/** Creates the map and its event handlers; null if the browser can't draw maps. */
export function createEngine(
  container: HTMLElement,
  props: () => MapViewProps,
  camera?: JumpToOptions,
): Engine | null {
  let map: EngineMap;
  try {
    map = new EngineMap({
      container,
      style: props().mapStyle,
      attributionControl: false,
      fadeDuration: FADE_MS,
      // Without a network, an expired tile is better than none.
      transformRequest: (url) => ({ url, cache: navigator.onLine ? "default" : "force-cache" }),
    });
  } catch (error) {
    console.warn("[map] this browser can't draw maps", error);
    props().onDidFailLoadingMap?.();
    return null;
  }
  // Comes before the move handlers are attached, so that restoring the camera isn't reported as a
  // region change.
  if (camera) map.jumpTo(camera);
  if (props().staysNorthUp) keepNorthUp(map);
  map.on("style.load", () => props().onDidFinishLoadingStyle?.());
  map.on("move", (event) => props().onRegionIsChanging?.({ nativeEvent: regionOf(map, event) }));
  map.on("moveend", (event) => props().onRegionDidChange?.({ nativeEvent: regionOf(map, event) }));
  const stopGround = followGround(map, (available) => props().onGroundChange?.(available));
  const engine: Engine = {
    map,
    removed: false,
    remove() {
      // Set first, so that code running during the removal already leaves the map alone.
      engine.removed = true;
      // Ends the timers and the network listener, which would otherwise use the removed map.
      stopGround();
      map.remove();
    },
    createMarker: (element, anchor) => new Marker({ element, anchor }),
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

/**
 * Blocks only the user's gestures: zooming with two fingers still works, and the app can still
 * turn the map through the camera.
 */
function keepNorthUp(map: EngineMap): void {
  map.dragRotate.disable();
  map.touchPitch.disable();
  map.touchZoomRotate.disableRotation();
  map.keyboard.disableRotation();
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
