/*
 * Resolves the user first, because the camera needs the user's point and follow state, and then
 * passes the camera's bearing and pitch to the arrow. While the camera follows, the arrow lies in
 * an overlay above the map; the other content is placed inside the map. Overview content and
 * padding are memoised, so that they keep their identity until a value in them changes.
 */
import { memo, useMemo } from "react";
import { isRough } from "@/geo/accuracy";
import type { LatLng } from "@/geo/types";
import type { OverviewContent } from "@/map/camera/overview";
import { useTrailCamera } from "@/map/camera/useTrailCamera";
import { MapFrame } from "@/map/frame/MapFrame";
import { Accuracies } from "./Accuracies";
import { FollowedArrow } from "./FollowedArrow";
import { MapViewport } from "./MapViewport";
import { PinMark } from "./PinMark";
import { TrailContent } from "./TrailContent";
import type { TrailMapViewProps } from "./types";
import { useMapUser } from "./useMapUser";
import { UserMark } from "./UserMark";
import { useViewLog } from "./useViewLog";

const NO_POINTS: readonly LatLng[] = [];
const FRAME_PADDING = 28;

function placeOf(pin: Partial<LatLng> | null | undefined): LatLng | null {
  const { latitude, longitude } = pin ?? {};
  // Compares with undefined, since 0 is a valid coordinate.
  return latitude === undefined || longitude === undefined ? null : { latitude, longitude };
}

/** The content and the camera of `TrailMapView`. */
export const TrailMapBody = memo(function TrailMapBody(props: TrailMapViewProps) {
  const { width, height, borderRadius = 16, inScrollView = false, children } = props;
  const { trail = null, headingIndicator = false } = props;

  const { latitude, longitude } = props.pin ?? {};
  // Depends on the two numbers, so a new pin object with equal coordinates keeps the old `pin` and
  // with it the memoised overview.
  const pin = useMemo(() => placeOf({ latitude, longitude }), [latitude, longitude]);
  const user = useMapUser(props);
  const { frameCamera, events, bearing, pitch, camera } = useTrailCamera({
    ...props,
    overview: useOverviewContent(props, pin, user.point),
    padding: useFramePadding(props.framePadding),
    isFollowMode: user.isFollowMode,
    follow: user.follow,
    user: user.point,
  });
  useViewLog(user, bearing);
  const isMember = props.pinAvatarUri != null || props.pinAvatarIcon != null;
  // The cleaned `trail` and `pin` must come after the spread to replace the raw props.
  const content = { ...props, trail, pin, isMember };
  const hasTrail = trail !== null && trail.points.length > 0;
  const turn = { user, bearing, pitch };

  // A trail with points has markers of its own, so the pin is drawn only without one or for a
  // member. `lngLat` has the longitude first, hence the swapped indexes in the long press.
  return (
    <MapFrame
      camera={frameCamera}
      style={{ width, height, borderRadius }}
      androidView={inScrollView ? "texture" : "surface"}
      {...events}
      onLongPress={({ nativeEvent: { lngLat } }) =>
        props.onLongPress?.({ latitude: lngLat[1], longitude: lngLat[0] })
      }
      overlay={user.follow && <FollowedArrow {...turn} width={width} height={height} />}
    >
      <Accuracies {...content} user={user.point} />
      <TrailContent {...content} user={user.point} />
      {pin && (!hasTrail || isMember) && <PinMark {...content} at={pin} />}
      <MapViewport value={{ camera, width, height }}>{children}</MapViewport>
      <UserMark {...turn} headingIndicator={headingIndicator} />
    </MapFrame>
  );
});

function useOverviewContent(
  { trail, route, frameContent, fitContent, frameGroup, frameUser, ...props }: TrailMapViewProps,
  pin: LatLng | null,
  user: LatLng | null,
): OverviewContent {
  const { autoFrameDetached = false, reframeKey } = props;
  // The fallback is a shared constant; a new empty array here would renew the memo on each render.
  const trailPoints = trail?.points ?? NO_POINTS;
  const routePoints = route?.points ?? NO_POINTS;
  // Reduced to a yes or no before the memo, so that accuracy changes on the same side of the limit
  // don't renew the content.
  const isUserRough = isRough(props.userAccuracyM);
  // Detaching wins over the wish for automatic framing.
  const autoFrame = props.autoFrame === true && !autoFrameDetached;
  return useMemo(
    () => ({
      trail: trailPoints,
      route: routePoints,
      places: [pin, ...(frameContent ?? NO_POINTS)],
      user,
      isUserRough,
      fitContent: fitContent ?? NO_POINTS,
      isGroup: frameGroup ?? false,
      frameUser: frameUser ?? false,
      autoFrame,
      reframeKey,
    }),
    [
      trailPoints,
      routePoints,
      pin,
      frameContent,
      user,
      isUserRough,
      fitContent,
      frameGroup,
      frameUser,
      autoFrame,
      reframeKey,
    ],
  );
}

function useFramePadding({ top, right, bottom, left }: TrailMapViewProps["framePadding"] = {}) {
  // Depends on the four numbers, so callers may pass a new padding object each time.
  return useMemo(() => {
    // Only a missing side gets the default of 28; a given 0 stays 0, and 10.6 becomes 11.
    const side = (wanted = FRAME_PADDING) => Math.round(wanted);
    return { top: side(top), right: side(right), bottom: side(bottom), left: side(left) };
  }, [top, right, bottom, left]);
}
