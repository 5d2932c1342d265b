import type { MapMouseEvent, MapTouchEvent } from "maplibre-gl";
import type { MapPress } from "@/platform/map/types";
import type { Engine } from "./engine";
import { followLongTouches, isOnMarker } from "./longTouch";

/** Features within this distance of a press are hit, as in the phone's engine. */
const HITBOX_RADIUS = 22;
/** Longest time between two clicks that any system takes for a double click. */
const DOUBLE_CLICK_MS = 1000;

interface Listeners {
  onPress: (press: MapPress) => void;
  onLongPress: (press: MapPress) => void;
}

/** Sends each press to the topmost source with a press handler, or else to the map. */
export function followPresses(engine: Engine, { onPress, onLongPress }: Listeners) {
  /** Times of the last two clicks on the map itself. */
  let clicksMs = [-Infinity, -Infinity] as const;
  engine.map.on("click", (event) => {
    if (isOnMarker(event.originalEvent)) return;
    clicksMs = [clicksMs[1], event.originalEvent.timeStamp];
    const press = pressAt(event);
    if (!pressFeatures(engine, press)) onPress(press);
  });
  engine.map.getCanvasContainer().addEventListener("click", pressVisibleMarker, { capture: true });
  engine.map.on("dblclick", (event) => {
    // The first click was on something else, which has closed or moved since: don't zoom.
    if (event.originalEvent.timeStamp - clicksMs[0] > DOUBLE_CLICK_MS) event.preventDefault();
  });
  const pressLong = (event: MapMouseEvent | MapTouchEvent) => {
    if (!isOnMarker(event.originalEvent)) onLongPress(pressAt(event));
  };
  const touches = followLongTouches(engine.map, pressLong);
  engine.map.on("contextmenu", (event) => {
    event.preventDefault();
    if (!touches.isTouching()) pressLong(event);
  });
}

/**
 * Sends a click to the button of the marker that is visible there: it may have hit the marker's name,
 * or the touch target of another marker.
 */
function pressVisibleMarker(event: MouseEvent): void {
  // Clicks from screen readers and keyboards have no position.
  if (event.detail === 0) return;
  // A button reaches farther than its icon, so what one sees is the first element that isn't a button.
  const visible = document
    .elementsFromPoint(event.clientX, event.clientY)
    .find((element) => element.getAttribute("role") !== "button");
  const button = visible?.closest(".maplibregl-marker")?.querySelector('[role="button"]');
  if (!button || button.contains(event.target as Node)) return;
  event.stopPropagation();
  button.dispatchEvent(new PointerEvent("click", event));
}

function pressAt({ lngLat, point }: MapMouseEvent | MapTouchEvent): MapPress {
  // The engine's longitudes go beyond 180°: 180.5 becomes -179.5.
  const { lng, lat } = lngLat.wrap();
  return { lngLat: [lng, lat], point: [point.x, point.y] };
}

function pressFeatures(engine: Engine, press: MapPress): boolean {
  const { map, pressableSources, removed } = engine;
  if (removed || pressableSources.size === 0) return false;
  const layers = map.getLayersOrder().filter((id) => {
    const source = map.getLayer(id)?.source;
    return source !== undefined && pressableSources.has(source);
  });
  if (layers.length === 0) return false;
  const [x, y] = press.point;
  const features = map.queryRenderedFeatures(
    [
      [x - HITBOX_RADIUS, y - HITBOX_RADIUS],
      [x + HITBOX_RADIUS, y + HITBOX_RADIUS],
    ],
    { layers },
  );
  const top = features[0]?.source;
  if (top === undefined) return false;
  const own = features.filter(({ source }) => source === top);
  pressableSources.get(top)?.({ nativeEvent: { ...press, features: own } });
  return true;
}
