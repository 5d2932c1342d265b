import type { SharedValue } from "react-native-reanimated";
import type { MapCamera } from "@/map/trailMapView/types";
import type { Pin } from "@/store/types";
import { PinDots } from "./PinDots";
import { PinMarker } from "./PinMarker";
import type { ViewSize } from "./pinsInView";
import { useMarkViews } from "./useMarkViews";

/** With more views than this the map would no longer move freely. */
const MOST_VIEWS = 150;

interface Props {
  pins: readonly Pin[];
  /** Of the map on which they stand. */
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  onPress?: ((pin: Pin) => void) | undefined;
}

/** The pins in view, each a button with its name. Where there are too many, the map draws them all. */
export function PinMarkers({ pins, camera, size, onPress }: Props) {
  const { shownCamera, views } = useMarkViews({ places: pins, camera, size, most: MOST_VIEWS });
  if (!shownCamera) return null;
  return (
    <>
      <PinDots pins={pins} shown={views === null} onPress={onPress} />
      {views?.map((pin) => (
        <PinMarker key={pin.id} pin={pin} onPress={onPress} />
      ))}
    </>
  );
}
