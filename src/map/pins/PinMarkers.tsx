import { useState } from "react";
import { type SharedValue, useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import type { MapCamera } from "@/map/trailMapView/types";
import type { Pin } from "@/store/types";
import { namesWithRoom } from "./namesWithRoom";
import { PinDots } from "./PinDots";
import { PinMarker } from "./PinMarker";
import { hasMovedOn, pinViews, type ViewSize } from "./pinsInView";

interface Props {
  pins: readonly Pin[];
  /** Of the map on which they stand. */
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  onPress?: ((pin: Pin) => void) | undefined;
}

/** Any number of pins: those in view as badges with their names, or all as dots where they crowd. */
export function PinMarkers({ pins, camera, size, onPress }: Props) {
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
  if (!shownCamera) return null;
  const views = pinViews(pins, shownCamera, size, areDots);
  if ((views === null) !== areDots) setDots(views === null);
  const named = views && namesWithRoom(views, shownCamera, height);
  return (
    <>
      <PinDots pins={pins} shown={views === null} onPress={onPress} />
      {views?.map((pin) => (
        <PinMarker
          key={pin.id}
          pin={pin}
          hasName={named?.includes(pin.id) ?? false}
          onPress={onPress}
        />
      ))}
    </>
  );
}
