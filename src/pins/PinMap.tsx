import { useDisplayedLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";

interface Props {
  pin: Pin;
  /** Another one than the pin's own, while that is chosen. */
  pinCategory?: string | undefined;
}

/** Where a pin is, with its trail. */
export function PinMap({ pin, pinCategory }: Props) {
  const trail = useAppStore((state) => state.trails[pin.id]);
  return (
    <MiniMap
      pin={pin}
      pinCategory={pinCategory ?? pin.category}
      trail={trail}
      userLocation={useDisplayedLocation()}
    />
  );
}
