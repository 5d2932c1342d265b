import { useState } from "react";
import type { LatLng } from "@/geo/types";
import { useRecenterOffer } from "@/map/rail/useRecenterOffer";
import type { LngLat } from "@/platform/map/types";
import { useMapControls } from "./useMapControls";

export type CameraMode = "overview" | "follow";

/** Camera state of a full-size map, with the properties for the map, its rail and its controls. */
export function useMapCamera(user: LatLng | null, startsIn: CameraMode = "overview") {
  const { bearing, mapRef, faceNorth, fitAll, recenter } = useMapControls();
  const offer = useRecenterOffer(user);
  const [mode, setMode] = useState<CameraMode>(startsIn);
  /** Course-up: while following, the map turns with the direction of travel. */
  const [isTurning, setTurning] = useState(true);
  const [isDetached, setDetached] = useState(false);
  const [isAllInView, setAllInView] = useState(true);
  const follows = mode === "follow";
  const isOnUser = follows && !isDetached && user !== null;

  /** Choosing the current mode again recenters a map that was panned away. */
  function chooseMode(next: CameraMode) {
    setMode(next);
    setDetached(false);
  }

  return {
    mode,
    chooseMode,
    isFollowing: follows && !isDetached,
    /** For the map. */
    view: {
      ref: mapRef,
      cameraMode: mode,
      followSticky: isTurning,
      followDetached: isDetached,
      onFollowDetach: () => setDetached(true),
      bearingShared: bearing,
      onContentVisibilityChange: setAllInView,
      // While following, the centre is the user.
      onCenterChange: (center: LngLat, settled: boolean) =>
        !isOnUser && offer.onCenterChange(center, settled),
    },
    /** For the rail. */
    rail: {
      compass: {
        bearing,
        onPress() {
          if (isOnUser) setTurning(false);
          faceNorth();
        },
      },
      recenter: {
        shown: user !== null && (follows ? isDetached : offer.showRecenter),
        onPress: () => (follows ? setDetached(false) : recenter()),
      },
      fitAll: { shown: !follows && !isAllInView, onPress: fitAll },
    },
    /** For the camera's own controls. */
    controls: {
      mode,
      onModeChange: chooseMode,
      rotation: {
        following: isTurning && !isDetached,
        onToggle() {
          setTurning(isDetached || !isTurning);
          setDetached(false);
        },
      },
    },
    /** The settled centre. */
    center: offer.center,
    driftM: offer.driftM,
  };
}
