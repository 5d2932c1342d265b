import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useAppStore } from "@/store/appStore";
import {
  CONFIDENCE_HIGH_MAX_DEG,
  CONFIDENCE_MEDIUM_MAX_DEG,
  gpsBearingSigmaDeg,
} from "./confidence";

/** Quality of the position for a target, as shown on the screen. */
export function useGuessSignal(target: LatLng) {
  const user = useDisplayedLocation();
  const isPoorForced = useAppStore((state) => state.devForcePoorGps);
  const sigmaDeg = user ? gpsBearingSigmaDeg(user.accuracy, distanceBetween(user, target)) : 0;
  return {
    user,
    isWeak: user !== null && (isPoorForced || sigmaDeg > CONFIDENCE_HIGH_MAX_DEG),
    /** Too weak for a guess. */
    isTooPoor: sigmaDeg > CONFIDENCE_MEDIUM_MAX_DEG,
  };
}
