import type { Map as EngineMap, MapTouchEvent } from "maplibre-gl";

const LONG_MS = 500;
/** A finger that rests trembles. */
const STILL_PX = 10;

/**
 * A finger that rests on the map. Not every browser turns it into the right click that a mouse has;
 * in those that do, the one that comes with it is left out.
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
    timer = setTimeout(() => {
      isLong = true;
      onLongTouch(event);
    }, LONG_MS);
  });
  map.on("touchmove", ({ point }) => {
    if (begun && begun.point.dist(point) > STILL_PX) end();
  });
  map.on("touchcancel", end);
  map.on("touchend", ({ originalEvent }) => {
    end();
    // The click that would follow belongs to what the long touch has opened by now.
    if (isLong && originalEvent.cancelable) originalEvent.preventDefault();
  });
  map.on("remove", end);
  return { isTouching: () => begun !== null };
}
