/*
 * Follows the map camera on the UI thread and copies it into React state only when
 * `hasCameraMoved` accepts the change, so a gesture does not render the owner on every frame. The
 * places are then filtered during render against that copied camera.
 */
import { useState } from "react";
import { useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import type { LatLng } from "@/geo/types";
import { useMapViewport } from "@/map/trailMapView/MapViewport";
import type { MapCamera } from "@/map/trailMapView/types";
import { hasCameraMoved, markersInView } from "./markersInView";

/** The places in view; null when there are more than `max`, which map layers must draw. */
export function useMarkersInView<Place extends LatLng>(
  places: readonly Place[],
  max: number,
): Place[] | null {
  const viewport = useMapViewport();
  const { camera, height } = viewport;
  const [usedCamera, setUsedCamera] = useState<MapCamera | null>(null);
  const lastCamera = useSharedValue<MapCamera | null>(null);
  useAnimatedReaction(
    () => camera.get(),
    (now) => {
      // Compares with the camera last handed over, not with the previous frame, so slow drift
      // still adds up to an update.
      if (!now || !hasCameraMoved(lastCamera.get(), now, height)) return;
      lastCamera.set(now);
      scheduleOnRN(setUsedCamera, now);
    },
  );

  // Feeds the previous verdict back into `markersInView`. Setting it during render is allowed
  // because the condition turns false once both agree.
  const [wasOverMax, setWasOverMax] = useState(false);
  if (!usedCamera) return [];
  const inView = markersInView(places, usedCamera, viewport, { max, wasOverMax });
  if ((inView === null) !== wasOverMax) setWasOverMax(inView === null);
  return inView;
}
