import type { JumpToOptions, Map as EngineMap } from "maplibre-gl";
import type { CameraStop, EdgeInsets, LngLatBounds } from "@/platform/map/types";

const NO_PADDING = { top: 0, right: 0, bottom: 0, left: 0 };

/** The latest move to bounds of each hidden map: without a size no zoom can be computed. */
const waiting = new WeakMap<EngineMap, CameraStop>();

export function moveCamera(map: EngineMap, stop: CameraStop) {
  const { duration = 0, easing, ...view } = stop;
  if (view.bounds && map.getContainer().clientWidth === 0) {
    waiting.set(map, stop);
    map.once("resize", () => {
      if (waiting.get(map) === stop) moveCamera(map, { ...stop, duration: 0 });
    });
    return;
  }
  const wanted = wantedView(map, view);
  if (Object.keys(wanted).length === 0) return;
  waiting.delete(map);
  if (duration > 0) {
    // `essential` animates even if the user prefers reduced motion: the app handles that setting.
    const linear = easing === "linear" && { easing: (t: number) => t };
    map.easeTo({ ...wanted, duration, essential: true, ...linear });
  } else map.jumpTo(wanted);
}

function wantedView(
  map: EngineMap,
  { center, bounds, zoom, bearing, pitch, padding }: CameraStop,
): JumpToOptions {
  const wanted: JumpToOptions = {};
  if (center) wanted.center = center;
  if (zoom !== undefined) wanted.zoom = zoom;
  if (padding) wanted.padding = { ...NO_PADDING, ...padding };
  if (bounds) Object.assign(wanted, framing(map, bounds, padding), { padding: NO_PADDING });
  if (bearing !== undefined) wanted.bearing = bearing;
  if (pitch !== undefined) wanted.pitch = pitch;
  return wanted;
}

/**
 * Resizes the map if its container has changed; after a screen rotation the engine does so late.
 */
function keepSize(map: EngineMap): void {
  const [room, drawn] = [map.getContainer(), map.getCanvas()];
  const isRight =
    room.clientWidth === drawn.clientWidth && room.clientHeight === drawn.clientHeight;
  if (!isRight) map.resize();
}

function framing(
  map: EngineMap,
  [west, south, east, north]: LngLatBounds,
  padding: EdgeInsets = {},
): JumpToOptions {
  keepSize(map);
  // `cameraForBounds` adds the map's current padding to the given one, so subtract it.
  const wanted = { ...NO_PADDING, ...padding };
  const held = { ...NO_PADDING, ...map.getPadding() };
  const camera = map.cameraForBounds(
    [
      [west, south],
      [east < west ? east + 360 : east, north],
    ],
    {
      bearing: 0,
      padding: {
        top: wanted.top - held.top,
        right: wanted.right - held.right,
        bottom: wanted.bottom - held.bottom,
        left: wanted.left - held.left,
      },
      // Its centre assumes that the map keeps its current padding; the offset corrects that.
      offset: [(held.left - held.right) / 2, (held.top - held.bottom) / 2],
    },
  );
  // Undefined if the padding leaves no room.
  return camera?.center ? { center: camera.center, zoom: camera.zoom ?? map.getZoom() } : {};
}
