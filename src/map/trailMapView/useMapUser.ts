import { useMemo, useState } from "react";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { FollowView } from "@/map/camera/CameraDriver";
import { useStickyBearing } from "@/map/camera/useStickyBearing";
import { useDisplayedUser } from "@/map/follow/useDisplayedUser";
import { useSpeedFollowZoom } from "@/map/follow/useSpeedFollowZoom";
import { useTravelHeading } from "@/map/follow/useTravelHeading";
import { useDeviceHeading } from "@/sensors/useDeviceHeading";
import { useAppStore } from "@/store/appStore";
import type { TrailMapViewProps } from "./types";

const NO_POINTS: readonly LatLng[] = [];
/** Top padding of the follow camera as a share of the height: shows more ahead of the user. */
export const FOLLOW_TOP_SHARE = 0.2;

export interface MapUser {
  /** Where the map shows the user. */
  point: LatLng | null;
  /** Whether the map is in follow mode, even if the user has panned it away. */
  isFollowMode: boolean;
  /** Target of the follow camera; null unless it follows the user. */
  follow: FollowView | null;
  /** Whether the map turns course-up: the user's heading is at the top. */
  activeSticky: boolean;
  displayHeading: SharedValue<number>;
  /** Heading of the device, whatever the direction of travel. */
  deviceHeading: SharedValue<number>;
  followDetached: boolean;
  /** Whether the user is snapped to a route. */
  isSnapped: boolean;
  /** Whether the camera follows a predicted position. */
  isPredicted: boolean;
}

/** The user's position and heading as the map shows them, and the target of the follow camera. */
export function useMapUser({
  trail,
  userLocation = null,
  routeDestination = null,
  directMode = false,
  travelMode = null,
  headingIndicator = false,
  cameraMode = "overview",
  followSticky = true,
  followDetached = false,
  isAsleep = false,
  height,
}: TrailMapViewProps): MapUser {
  const isCameraFollowing =
    cameraMode === "follow" && !followDetached && !isAsleep && userLocation !== null;
  const displayed = useDisplayedUser({
    points: trail?.points ?? NO_POINTS,
    dest: routeDestination,
    travelMode,
    snap: !directMode,
    smooth: isCameraFollowing,
  });
  const point = userLocation && (displayed.point ?? userLocation);
  // Once the user has been located, the follow camera stays where it is while there is no position.
  const [wasLocated, setWasLocated] = useState(point !== null);
  if (point && !wasLocated) setWasLocated(true);
  const isFollowMode = cameraMode === "follow" && wasLocated;
  const activeSticky = isCameraFollowing && followSticky;

  const showsHeading = point !== null && !isAsleep && (headingIndicator || isFollowMode);
  const usesCourse = useAppStore((state) => state.courseUpHeading);
  const deviceHeading = useDeviceHeading(showsHeading);
  const displayHeading = useTravelHeading(
    deviceHeading,
    usesCourse && showsHeading,
    travelMode,
    "map",
    displayed.bearing,
  );

  const zoomAt = useSpeedFollowZoom(isCameraFollowing);
  const bearing = useStickyBearing(displayHeading, activeSticky);
  const pitch = useAppStore((state) => state.devFollowPitchDeg);
  const target = displayed.camera ?? point;
  const follow = useMemo(
    (): FollowView | null =>
      isCameraFollowing && target
        ? {
            center: [target.longitude, target.latitude],
            zoomAt,
            bearing,
            pitch,
            padding: { top: Math.round(height * FOLLOW_TOP_SHARE) },
          }
        : null,
    [isCameraFollowing, target, zoomAt, bearing, pitch, height],
  );
  return {
    point,
    isFollowMode,
    follow,
    activeSticky,
    displayHeading,
    deviceHeading,
    followDetached,
    isSnapped: displayed.bearing !== null,
    isPredicted: isCameraFollowing && displayed.camera !== null,
  };
}
