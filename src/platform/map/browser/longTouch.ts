import type { Map as EngineMap, MapTouchEvent } from "maplibre-gl";

const LONG_PRESS_MS = 500;
/** Movement tolerated during a long press. */
const TOLERANCE_PX = 10;

export function isOnMarker({ target }: Event): boolean {
  return target instanceof Element && target.closest(".maplibregl-marker") !== null;
}

/**
 * Detects long presses by touch, since not every browser fires `contextmenu` for them. Where it
 * does fire, `isTouching` tells the caller to ignore it.
 */
export function followLongTouches(map: EngineMap, onLongTouch: (event: MapTouchEvent) => void) {
  let begun: MapTouchEvent | null = null;
  let isLong = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = () => {
    clearTimeout(timer);
    begun = null;
  };

  map.on("touchstart", (event) => {
    end();
    isLong = false;
    if (event.points.length !== 1) return;
    begun = event;
    // The click that follows presses the marker, however long the touch was.
    if (isOnMarker(event.originalEvent)) return;
    timer = setTimeout(() => {
      isLong = true;
      onLongTouch(event);
    }, LONG_PRESS_MS);
  });
  map.on("touchmove", ({ point }) => {
    if (begun && begun.point.dist(point) > TOLERANCE_PX) end();
  });
  map.on("touchcancel", end);
  map.on("touchend", ({ originalEvent }) => {
    end();
    // Suppress the click that follows: it would hit whatever the long press has opened.
    if (isLong && originalEvent.cancelable) originalEvent.preventDefault();
  });
  map.on("remove", end);
  return { isTouching: () => begun !== null };
}
