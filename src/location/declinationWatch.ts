import { getMagneticDeclination } from "@/geo/declination";
import { distanceBetween, isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { onceHydrated, useAppStore } from "@/store/appStore";

const REEVALUATE_AFTER_M = 5000;

/** Keeps the stored magnetic declination up to date; returns a function that stops it. */
export function startMagneticDeclination(): () => void {
  // Wait until the stored state has loaded: it would overwrite the computed value.
  return onceHydrated(watchDeclination);
}

/** Computes the declination for the first position and after each move of 5 km. */
export function watchDeclination(): () => void {
  let computedAt: LatLng | null = null;
  const evaluate = (position: LatLng | null) => {
    if (!position || !isPosition(position)) return;
    if (computedAt && distanceBetween(computedAt, position) < REEVALUATE_AFTER_M) return;
    computedAt = position;
    const declination = getMagneticDeclination(position.latitude, position.longitude);
    useAppStore.getState().setCachedDeclination(declination);
  };
  return useAppStore.subscribe((state) => state.sharedUserLocation, evaluate, {
    fireImmediately: true,
  });
}
