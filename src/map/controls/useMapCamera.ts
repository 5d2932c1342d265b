import { useState } from "react";
import type { LatLng } from "@/geo/types";
import { recenterDriftM } from "@/map/rail/useRecenterOffer";
import type { LngLat } from "@/platform/map/types";
import { allowRotation } from "@/sensors/followRotation";
import { useMapControls } from "./useMapControls";

export type CameraMode = "overview" | "follow";

/** Camera state of a full-size map, with the properties for the map, its rail and its controls. */
export function useMapCamera(user: LatLng | null, startsIn: CameraMode = "overview") {
  const { bearing, mapRef, faceNorth, fitAll, recenter } = useMapControls();
  const [mode, setMode] = useState<CameraMode>(startsIn);
  /** Course-up: while following, the map turns with the direction of travel. */
  const [followSticky, setFollowSticky] = useState(true);
  /** The user has panned the map away while it followed them. */
  const [followDetached, setFollowDetached] = useState(false);
  const [isContentVisible, setContentVisible] = useState(true);
  const isFollowMode = mode === "follow";
  const isOnUser = isFollowMode && !followDetached && user !== null;
  /** The centre at which the map last came to rest without following the user. */
  const [center, setCenter] = useState<LngLat | null>(null);
  const driftM = recenterDriftM(user, center);

  /** Choosing to follow again recenters a map that was panned away. */
  function chooseMode(next: CameraMode) {
    setMode(next);
    setFollowDetached(false);
  }

  return {
    mode,
    chooseMode,
    isFollowing: isFollowMode && !followDetached,
    /** Properties for `TrailMapView`. */
    view: {
      ref: mapRef,
      cameraMode: mode,
      followSticky,
      followDetached,
      onFollowDetach: () => setFollowDetached(true),
      bearingShared: bearing,
      onContentVisibilityChange: setContentVisible,
      onCenterChange(next: LngLat, settled: boolean) {
        if (!settled || isOnUser) return;
        setCenter((now) => (now?.[0] === next[0] && now[1] === next[1] ? now : next));
      },
    },
    /** Properties for `MapRail`. */
    rail: {
      compass: {
        bearing,
        onPress() {
          if (isOnUser) setFollowSticky(false);
          faceNorth();
        },
      },
      recenter: {
        shown: user !== null && (isFollowMode ? followDetached : driftM !== null),
        onPress: () => (isFollowMode ? setFollowDetached(false) : recenter()),
      },
      fitAll: { shown: !isFollowMode && !isContentVisible, onPress: fitAll },
    },
    /** Properties for `MapCameraControls`. */
    controls: {
      mode,
      onModeChange(next: CameraMode) {
        if (next === "follow") void allowRotation();
        // Choosing the overview again undoes how the user has moved it.
        else if (!isFollowMode) mapRef.current?.restart();
        chooseMode(next);
      },
      rotation: {
        following: followSticky && !followDetached,
        onToggle() {
          void allowRotation();
          setFollowSticky(followDetached || !followSticky);
          setFollowDetached(false);
        },
      },
    },
    center,
    /** Distance from the user to the centre; null when it is too short to matter. */
    driftM,
  };
}
