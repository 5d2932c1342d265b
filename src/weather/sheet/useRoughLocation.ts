import { useShallow } from "zustand/react/shallow";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";

/** About a hundred metres. */
const rough = (degrees: number) => Math.round(degrees * 1000) / 1000;

/** Where the user is, for what is the same all around: who stands still has one such place. */
export function useRoughLocation(): LatLng | null {
  return useAppStore(
    useShallow(
      ({ sharedUserLocation: at }) =>
        at && { latitude: rough(at.latitude), longitude: rough(at.longitude) },
    ),
  );
}
