/*
 * Connects a `CameraDriver` to React: an effect turns changed options into camera commands, and
 * region events from the map flow back into shared values, the visibility report and the driver.
 * The driver then tells whether the user is moving the map, which decides if the parent hears of a
 * detachment. Both directions take their time from `performance.now()`, because the driver
 * compares event times with the end of its own animations.
 */
import { useEffect, useImperativeHandle, useMemo, useRef, useState } from "react";
import { useReducedMotion, useSharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { createFrameCamera } from "@/map/frame/frameCamera";
import type { CameraModeProps, MapCamera, ViewSize } from "@/map/trailMapView/types";
import type { EdgeInsets, MapEvent, MapRegion } from "@/platform/map/types";
import { CameraDriver, type FollowView } from "./CameraDriver";
import { fitBounds, isContentVisible, type OverviewContent } from "./overview";

interface Options extends CameraModeProps, ViewSize {
  overview: OverviewContent;
  padding: EdgeInsets;
  /** Whether the map is in follow mode, even if the user has panned it away. */
  isFollowMode: boolean;
  /** Target of the follow camera; null unless it follows the user. */
  follow: FollowView | null;
  /**
   * Used only by `recenter`; framing reads `overview.user`.
   */
  user: LatLng | null;
}

function cameraStateOf({ center, zoom, bearing, pitch }: MapRegion): MapCamera {
  return { center, zoom, bearing, pitch };
}

/** Moves the camera of a map, and reports its bearing, its centre and whether the content is visible. */
export function useTrailCamera(options: Options) {
  const { overview, padding, width, height, isFollowMode, follow, user } = options;
  const { onContentVisibilityChange, bearingShared, cameraShared, ref } = options;
  const reduceMotion = useReducedMotion();
  const [frameCamera] = useState(createFrameCamera);
  const [driver] = useState(() => new CameraDriver(overview, frameCamera));
  const pitch = useSharedValue(0);
  const ownBearing = useSharedValue(0);
  const bearing = bearingShared ?? ownBearing;
  const ownCamera = useSharedValue<MapCamera | null>(null);
  const camera = cameraShared ?? ownCamera;

  useEffect(() => {
    // Must come before the commands below, since an overview is shown with the padding and motion
    // setting stored here.
    driver.setLayout(padding, width, height, reduceMotion);
    const now = performance.now();
    // In follow mode without a target the user has panned away, so the map is left alone. Leaving
    // that state makes the next overview count as new.
    if (follow) driver.follow(follow, now);
    else if (isFollowMode) driver.detach();
    else driver.overview(overview, now);
  }, [driver, reduceMotion, padding, width, height, follow, isFollowMode, overview]);

  // Without a dependency list the handle is rebuilt after each render, so its methods use the
  // current `user` and `overview`.
  useImperativeHandle(ref, () => ({
    faceNorth: () => driver.faceNorth(),
    fitAll: () => driver.fitAll(),
    recenter: () => driver.recenter(user),
    stay() {
      const shown = camera.get();
      if (shown) driver.stay(shown);
    },
    // Detaching first makes the driver forget the old overview and the user's drag, so the content
    // is framed as if the map had just opened.
    restart() {
      driver.detach();
      driver.overview(overview, performance.now());
    },
    isMoved: () => driver.isMoved(),
  }));

  const contentBounds = useMemo(() => fitBounds(overview), [overview]);
  const lastRegion = useRef<MapRegion | null>(null);
  const lastVisibility = useRef<boolean | null>(null);
  function reportVisibility() {
    if (!lastRegion.current || !onContentVisibilityChange) return;
    const { bounds } = lastRegion.current;
    const isVisible =
      !contentBounds || isContentVisible(contentBounds, bounds, lastVisibility.current === true);
    // The ref starts as null, so the first result is reported too, and later only changes are.
    if (isVisible === lastVisibility.current) return;
    lastVisibility.current = isVisible;
    onContentVisibilityChange(isVisible);
  }
  // Runs after each render because the content can change while the map stands still.
  useEffect(reportVisibility);

  function onRegion({ nativeEvent: region }: MapEvent<MapRegion>, settled: boolean) {
    bearing.set(region.bearing);
    pitch.set(region.pitch);
    camera.set(cameraStateOf(region));
    lastRegion.current = region;
    reportVisibility();
    options.onCenterChange?.(region.center, settled);
    if (!driver.onRegion(region, settled, performance.now())) return;
    // This can fire for several events of one gesture, until the parent clears `follow`.
    if (follow) options.onFollowDetach?.();
    else if (!isFollowMode && overview.autoFrame) options.onAutoFrameDetach?.();
  }
  return {
    bearing,
    pitch,
    camera,
    frameCamera,
    events: {
      onRegionIsChanging: (event: MapEvent<MapRegion>) => onRegion(event, false),
      onRegionDidChange: (event: MapEvent<MapRegion>) => onRegion(event, true),
    },
  };
}
