import { PinMarker } from "@/map/pins/PinMarker";
import type { Pin } from "@/store/types";

/** The user's own pins around somebody; a single one has room for its name. */
export function NearbyPinMarkers({ pins }: { pins: readonly Pin[] }) {
  return pins.map((pin) => <PinMarker key={pin.id} pin={pin} />);
}
