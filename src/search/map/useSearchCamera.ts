import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from "react";
import { useReducedMotion, useSharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { IS_RTL } from "@/i18n/direction";
import type { CameraHandle, CameraStop, MapEvent, MapRegion } from "@/platform/map/types";
import { cameraPadding, coveredInsets, type SearchLayout } from "@/search/layout";
import { SEARCH_CAMERA_MS, fitStop, SEARCH_USER_ZOOM, type Viewport } from "./viewport";

const SEARCH_NORTH_RESET_MS = 350;
const SEARCH_WORLD_ZOOM = 1;
const WORLD: CameraStop = { center: [0, 0], zoom: SEARCH_WORLD_ZOOM };

const atUser = ({ longitude, latitude }: LatLng): CameraStop => ({
  center: [longitude, latitude],
  zoom: SEARCH_USER_ZOOM,
  // Without the padding of the last framed places.
  padding: {},
});

export interface SearchMapHandle {
  /** Frames the points above a sheet of this height. */
  fit: (points: readonly LatLng[], sheetHeight: number) => void;
}

interface Options {
  user: LatLng | null;
  layout: SearchLayout;
  ref: Ref<SearchMapHandle>;
}

/** Controls the camera of the search's map. */
export function useSearchCamera({ user, layout, ref }: Options) {
  const reducedMotion = useReducedMotion();
  const bearing = useSharedValue(0);
  const camera = useRef<CameraHandle | null>(null);
  /** The last requested position, repeated for a map that wasn't ready. */
  const lastStop = useRef<CameraStop>(user ? atUser(user) : WORLD);
  const hasStyle = useRef(false);
  /** Whether the camera was set on purpose; then it doesn't jump to the first position. */
  const isPlaced = useRef(user !== null);
  const [viewport, setViewport] = useState<Viewport | null>(null);

  const moveTo = useCallback(
    (stop: CameraStop) => {
      lastStop.current = stop;
      isPlaced.current = true;
      camera.current?.setStop(reducedMotion ? { ...stop, duration: 0 } : stop);
    },
    [reducedMotion],
  );
  const repeat = useCallback(
    () => camera.current?.setStop({ ...lastStop.current, duration: 0 }),
    [],
  );
  const attach = useCallback(
    (next: CameraHandle | null) => {
      camera.current = next;
      hasStyle.current = false;
      repeat();
    },
    [repeat],
  );

  useEffect(() => {
    if (user && !isPlaced.current) moveTo({ ...atUser(user), duration: SEARCH_CAMERA_MS });
  }, [user, moveTo]);

  function fit(points: readonly LatLng[], height: number) {
    const stop = fitStop(points, cameraPadding(coveredInsets(layout, height, IS_RTL), IS_RTL));
    if (stop) moveTo(stop);
  }
  useImperativeHandle(ref, () => ({ fit }));

  function onRegion({ nativeEvent: region }: MapEvent<MapRegion>) {
    bearing.set(region.bearing);
    if (region.userInteraction) isPlaced.current = true;
  }
  return {
    attach,
    bearing,
    viewport,
    fit,
    recenter: () => user && moveTo({ ...atUser(user), duration: SEARCH_CAMERA_MS }),
    faceNorth: () => moveTo({ bearing: 0, duration: SEARCH_NORTH_RESET_MS, easing: "ease" }),
    events: {
      onRegionIsChanging: onRegion,
      onRegionDidChange(event: MapEvent<MapRegion>) {
        onRegion(event);
        const { center, zoom, bounds } = event.nativeEvent;
        setViewport({ center, zoom, bounds });
      },
    },
    /** On phones, the map ignores camera positions until its style has loaded. */
    onStyled() {
      if (!hasStyle.current) repeat();
      hasStyle.current = true;
    },
  };
}
