import { useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from "react";
import { useReducedMotion, useSharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { CameraModeProps, MapCamera } from "@/map/trailMapView/types";
import type { CameraHandle, EdgeInsets, MapEvent, MapRegion } from "@/platform/map/types";
import { CameraDriver, type FollowView } from "./CameraDriver";
import { boundsOfAll, isInView, type OverviewWish } from "./overview";

interface Options extends CameraModeProps {
  overview: OverviewWish;
  padding: EdgeInsets;
  /** Wider than high. */
  isWide: boolean;
  /** Also while the user has panned the map away. */
  isFollowing: boolean;
  /** Null unless the camera follows the user. */
  follow: FollowView | null;
  user: LatLng | null;
}

function cameraStateOf({ center, zoom, bearing, pitch }: MapRegion): MapCamera {
  return { center, zoom, bearing, pitch };
}

/** Drives the map's camera, and reports its bearing, centre and visible content. */
export function useTrailCamera(options: Options) {
  const { overview, padding, isWide, isFollowing, follow, user } = options;
  const { onContentVisibilityChange, bearingShared, cameraShared, ref } = options;
  const hasLessMotion = useReducedMotion();
  const [driver] = useState(() => new CameraDriver(overview));
  const pitch = useSharedValue(0);
  const ownBearing = useSharedValue(0);
  const bearing = bearingShared ?? ownBearing;
  const ownCamera = useSharedValue<MapCamera | null>(null);
  const camera = cameraShared ?? ownCamera;

  useEffect(() => {
    driver.arrange(padding, isWide, hasLessMotion);
    if (follow) driver.follow(follow);
    else if (isFollowing) driver.leave();
    else driver.overview(overview, performance.now());
  }, [driver, hasLessMotion, padding, isWide, follow, isFollowing, overview]);

  useImperativeHandle(ref, () => ({
    faceNorth: () => driver.faceNorth(),
    fitAll: () => driver.fitAll(),
    recenter: () => driver.recenter(user),
  }));

  const all = useMemo(() => boundsOfAll(overview), [overview]);
  const sight = useRef<{ region: MapRegion | null; wasInView: boolean | null }>({
    region: null,
    wasInView: null,
  });
  function reportSight() {
    const { region, wasInView } = sight.current;
    if (!region || !onContentVisibilityChange) return;
    const inView = !all || isInView(all, region.bounds, wasInView === true);
    if (inView === wasInView) return;
    sight.current.wasInView = inView;
    onContentVisibilityChange(inView);
  }
  useEffect(reportSight);

  function onRegion({ nativeEvent: region }: MapEvent<MapRegion>, settled: boolean) {
    bearing.set(region.bearing);
    pitch.set(region.pitch);
    camera.set(cameraStateOf(region));
    sight.current.region = region;
    reportSight();
    options.onCenterChange?.(region.center, settled);
    if (!driver.onRegion(region, settled, performance.now())) return;
    if (follow) options.onFollowDetach?.();
    else if (!isFollowing && overview.auto) options.onAutoFrameDetach?.();
  }
  return {
    bearing,
    pitch,
    camera,
    attach: useCallback((handle: CameraHandle | null) => driver.attach(handle), [driver]),
    events: {
      onRegionIsChanging: (event: MapEvent<MapRegion>) => onRegion(event, false),
      onRegionDidChange: (event: MapEvent<MapRegion>) => onRegion(event, true),
      onDidFinishLoadingStyle: () => driver.onStyled(),
    },
  };
}
