import { useState } from "react";
import { type SharedValue, useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import type { LatLng } from "@/geo/types";
import type { MapCamera } from "@/map/trailMapView/types";
import { hasMovedOn, pinViews, type ViewSize } from "./pinsInView";

interface Options<Place> {
  places: readonly Place[];
  /** Of the map on which they stand. */
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  /** Most views at once. */
  most: number;
}

/** The places in view, or null when there are more than `most` and map layers must draw them. */
export function useMarkViews<Place extends LatLng>({
  places,
  camera,
  size,
  most,
}: Options<Place>): { shownCamera: MapCamera | null; views: Place[] | null } {
  const [shownCamera, setShownCamera] = useState<MapCamera | null>(null);
  const lookedAt = useSharedValue<MapCamera | null>(null);
  const { height } = size;
  useAnimatedReaction(
    () => camera.get(),
    (now) => {
      if (!now || !hasMovedOn(lookedAt.get(), now, height)) return;
      lookedAt.set(now);
      scheduleOnRN(setShownCamera, now);
    },
  );

  const [areDots, setDots] = useState(false);
  if (!shownCamera) return { shownCamera, views: [] };
  const views = pinViews(places, shownCamera, size, { most, wereDots: areDots });
  if ((views === null) !== areDots) setDots(views === null);
  return { shownCamera, views };
}
