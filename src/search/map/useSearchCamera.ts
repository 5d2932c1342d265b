import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from "react";
import { type SharedValue, useReducedMotion, useSharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { IS_RTL } from "@/i18n/direction";
import type {
  CameraHandle,
  CameraStop,
  EdgeInsets,
  MapEvent,
  MapRegion,
} from "@/platform/map/types";
import { cameraPadding, freeInsets, type SearchLayout } from "@/search/layout";
import { CAMERA_MS, fitStop, USER_ZOOM, type Viewport } from "./viewport";

const FACE_NORTH_MS = 350;
const WORLD: CameraStop = { center: [0, 0], zoom: 1 };

const atUser = ({ longitude, latitude }: LatLng): CameraStop => ({
  center: [longitude, latitude],
  zoom: USER_ZOOM,
  // What was framed before may have pushed the middle aside.
  padding: {},
});

export interface SearchMapHandle {
  /** Frames the points in what a sheet of that height leaves of the map. */
  fit: (points: readonly LatLng[], sheetHeight: number) => void;
}

interface Options {
  user: LatLng | null;
  layout: SearchLayout;
  sheetHeight: SharedValue<number>;
  ref: Ref<SearchMapHandle>;
}

/** Moves the search's map, and knows where it has come to rest. */
export function useSearchCamera({ user, layout, sheetHeight, ref }: Options) {
  const hasLessMotion = useReducedMotion();
  const bearing = useSharedValue(0);
  const camera = useRef<CameraHandle | null>(null);
  /** For a map that wasn't there yet to take it. */
  const ordered = useRef<CameraStop>(user ? atUser(user) : WORLD);
  const isStarted = useRef(false);
  /** It shows what somebody wanted to see. */
  const isPlaced = useRef(user !== null);
  const [rest, setRest] = useState<(Viewport & { free: Required<EdgeInsets> }) | null>(null);

  const order = useCallback(
    (stop: CameraStop) => {
      ordered.current = stop;
      isPlaced.current = true;
      camera.current?.setStop(hasLessMotion ? { ...stop, duration: 0 } : stop);
    },
    [hasLessMotion],
  );
  const repeat = useCallback(
    () => camera.current?.setStop({ ...ordered.current, duration: 0 }),
    [],
  );
  const attach = useCallback(
    (next: CameraHandle | null) => {
      camera.current = next;
      isStarted.current = false;
      repeat();
    },
    [repeat],
  );

  useEffect(() => {
    if (user && !isPlaced.current) order({ ...atUser(user), duration: CAMERA_MS });
  }, [user, order]);

  function fit(points: readonly LatLng[], height: number) {
    const stop = fitStop(points, cameraPadding(freeInsets(layout, height, IS_RTL), IS_RTL));
    if (stop) order(stop);
  }
  useImperativeHandle(ref, () => ({ fit }));

  function follow({ nativeEvent: region }: MapEvent<MapRegion>) {
    bearing.set(region.bearing);
    if (region.userInteraction) isPlaced.current = true;
  }
  return {
    attach,
    bearing,
    rest,
    fit,
    recenter: () => user && order({ ...atUser(user), duration: CAMERA_MS }),
    faceNorth: () => order({ bearing: 0, duration: FACE_NORTH_MS, easing: "ease" }),
    events: {
      onRegionIsChanging: follow,
      onRegionDidChange(event: MapEvent<MapRegion>) {
        follow(event);
        const { center, zoom, bounds } = event.nativeEvent;
        setRest({ center, zoom, bounds, free: freeInsets(layout, sheetHeight.get(), IS_RTL) });
      },
    },
    /** A phone's map that was still starting has not heard the last order. */
    onStyled() {
      if (!isStarted.current) repeat();
      isStarted.current = true;
    },
  };
}
