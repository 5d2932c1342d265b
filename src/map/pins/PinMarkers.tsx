import type { LngLat } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { nearestTo } from "./nearestTo";
import { PinDots } from "./PinDots";
import { PinMarker } from "./PinMarker";
import { useMarkersInView } from "./useMarkersInView";

/** More markers in view than this would slow the map down. */
const MAX_MARKERS = 150;

interface Props {
  pins: readonly Pin[];
  onPress?: ((pin: Pin) => void) | undefined;
}

/** A button with icon and name for each pin in view; when there are too many, map layers draw all pins. */
export function PinMarkers({ pins, onPress }: Props) {
  const inView = useMarkersInView(pins, MAX_MARKERS);
  function pressAt(finger: LngLat) {
    const nearest = nearestTo(finger, pins);
    if (nearest) onPress?.(nearest);
  }
  return (
    <>
      <PinDots pins={pins} shown={inView === null} onPress={onPress} />
      {inView?.map((pin) => (
        <PinMarker key={pin.id} pin={pin} onPress={onPress} onPressAt={pressAt} />
      ))}
    </>
  );
}
