import { useMemo } from "react";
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
/** The user who is followed stands below the middle: more is ahead of them than behind. */
const FOLLOW_TOP_SHARE = 0.2;

export interface MapUser {
  /** Where they are drawn. */
  point: LatLng | null;
  isFollowing: boolean;
  /** Null unless the camera goes with them. */
  follow: FollowView | null;
  /** The map turns, and with it the user stays upright. */
  isSticky: boolean;
  headingDeg: SharedValue<number>;
}

/** What a recording tells besides. */
export interface RecordedUser extends MapUser {
  /** Where the device points, whichever way they travel. */
  compassDeg: SharedValue<number>;
  /** The map is moved by hand while it could follow. */
  isDetached: boolean;
  /** Drawn on the line that they follow. */
  isOnRoute: boolean;
  /** The camera glides ahead of their positions. */
  isGliding: boolean;
}

/** The user as the map shows them, and as its camera follows them. */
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
}: TrailMapViewProps): RecordedUser {
  const isCameraOn =
    cameraMode === "follow" && !followDetached && !isAsleep && userLocation !== null;
  const displayed = useDisplayedUser({
    points: trail?.points ?? NO_POINTS,
    dest: routeDestination,
    travelMode,
    snap: !directMode,
    smooth: isCameraOn,
  });
  const point = displayed.point ?? userLocation;
  const isFollowing = cameraMode === "follow" && point !== null;
  const isSticky = isCameraOn && followSticky;

  const isHeadingShown = point !== null && !isAsleep && (headingIndicator || isFollowing);
  const courseUp = useAppStore((state) => state.courseUpHeading);
  const device = useDeviceHeading(isHeadingShown);
  const isTravelling = courseUp && isHeadingShown;
  const headingDeg = useTravelHeading(device, isTravelling, travelMode, "map", displayed.bearing);

  const zoom = useSpeedFollowZoom(isCameraOn);
  const bearing = useStickyBearing(headingDeg, isSticky);
  const pitch = useAppStore((state) => state.devFollowPitchDeg);
  const target = displayed.camera ?? point;
  const follow = useMemo(
    (): FollowView | null =>
      isCameraOn && target
        ? {
            center: [target.longitude, target.latitude],
            zoom,
            bearing,
            pitch,
            padding: { top: Math.round(height * FOLLOW_TOP_SHARE) },
          }
        : null,
    [isCameraOn, target, zoom, bearing, pitch, height],
  );
  return {
    point,
    isFollowing,
    follow,
    isSticky,
    headingDeg,
    compassDeg: device,
    isDetached: followDetached,
    isOnRoute: displayed.bearing !== null,
    isGliding: isCameraOn && displayed.camera !== null,
  };
}
