/*
 * Reads the shared position from the store, rounded so that small movements change nothing for its
 * users.
 */
import { useShallow } from "zustand/react/shallow";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";

/**
 * 60.39299 becomes 60.393.
 */
const toThousandths = (degrees: number) => Math.round(degrees * 1000) / 1000;

/** The user's position, rounded to about 100 m. */
export function useRoundedLocation(): LatLng | null {
  // The selector builds a new object each time; `useShallow` keeps the old one while both numbers
  // are equal, so effects depending on it don't rerun.
  return useAppStore(
    useShallow(
      ({ sharedUserLocation: position }) =>
        position && {
          latitude: toThousandths(position.latitude),
          longitude: toThousandths(position.longitude),
        },
    ),
  );
}
