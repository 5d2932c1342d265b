import type { SharedValue } from "react-native-reanimated";
import type { MapCamera } from "@/map/trailMapView/types";
import type { Pin } from "@/store/types";
import { namesWithRoom } from "./namesWithRoom";
import { PinDots } from "./PinDots";
import { PinMarker } from "./PinMarker";
import type { ViewSize } from "./pinsInView";
import { useMarkViews } from "./useMarkViews";

/** With their names. */
const MOST_VIEWS = 24;

interface Props {
  pins: readonly Pin[];
  /** Of the map on which they stand. */
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  onPress?: ((pin: Pin) => void) | undefined;
}

/** Any number of pins: those in view as badges with their names, or all as dots where they crowd. */
export function PinMarkers({ pins, camera, size, onPress }: Props) {
  const { shownCamera, views } = useMarkViews({ places: pins, camera, size, most: MOST_VIEWS });
  if (!shownCamera) return null;
  const named = views && namesWithRoom(views, shownCamera, size.height);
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
