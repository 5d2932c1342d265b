/*
 * Owns the camera of the search map and reports back what the map shows. Movements go through
 * `moveTo`, which also records that the camera was placed, so the first known position moves the
 * map only if nothing else did before. Region events flow the other way: the bearing goes into a
 * shared value during a movement, the viewport into React state once it ends.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from "react";
import { useReducedMotion, useSharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { IS_RTL } from "@/i18n/direction";
import { createFrameCamera } from "@/map/frame/frameCamera";
import type { CameraStop, MapEvent, MapRegion } from "@/platform/map/types";
import { cameraPadding, coveredInsets, type SearchLayout } from "@/search/layout";
import { SEARCH_CAMERA_MS, fitStop, SEARCH_USER_ZOOM, type Viewport } from "./viewport";

const SEARCH_NORTH_RESET_MS = 350;

/**
 * Map coordinates put the longitude first, unlike `LatLng`.
 */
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
  const [camera] = useState(createFrameCamera);
  /** Whether the camera was set on purpose; then it doesn't jump to the first position. */
  const isPlaced = useRef(false);
  // Null until the first movement has ended, so callers must handle a map that has not yet
  // reported its region.
  const [viewport, setViewport] = useState<Viewport | null>(null);

  const moveTo = useCallback(
    (stop: CameraStop) => {
      isPlaced.current = true;
      // With reduced motion, the duration given by the caller is overridden and the camera jumps.
      camera.setStop(reducedMotion ? { ...stop, duration: 0 } : stop);
    },
    [camera, reducedMotion],
  );

  // Runs again with each new `user` or `moveTo`, but the first move sets `isPlaced`, so later
  // positions don't drag the map along.
  useEffect(() => {
    if (user && !isPlaced.current) moveTo({ ...atUser(user), duration: SEARCH_CAMERA_MS });
  }, [user, moveTo]);

  function fit(points: readonly LatLng[], height: number) {
    const stop = fitStop(points, cameraPadding(coveredInsets(layout, height, IS_RTL), IS_RTL));
    // Without points there is no stop; `isPlaced` then stays unset and the first position can
    // still move the camera.
    if (stop) moveTo(stop);
  }
  // Without a dependency list the handle is renewed after each render, so `fit` uses the current
  // layout.
  useImperativeHandle(ref, () => ({ fit }));

  function onRegion({ nativeEvent: region }: MapEvent<MapRegion>) {
    bearing.set(region.bearing);
    // A map moved by hand before the position is known also counts as placed.
    if (region.userInteraction) isPlaced.current = true;
  }
  return {
    camera,
    bearing,
    viewport,
    fit,
    // Does nothing while the position is unknown.
    recenter: () => user && moveTo({ ...atUser(user), duration: SEARCH_CAMERA_MS }),
    faceNorth: () => moveTo({ bearing: 0, duration: SEARCH_NORTH_RESET_MS, easing: "ease" }),
    events: {
      onRegionIsChanging: onRegion,
      // Setting the viewport renders the map's owner again, so it waits for the end of the
      // movement.
      onRegionDidChange(event: MapEvent<MapRegion>) {
        onRegion(event);
        const { center, zoom, bounds } = event.nativeEvent;
        setViewport({ center, zoom, bounds });
      },
    },
  };
}
