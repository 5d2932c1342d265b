import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";

/**
 * The user's position for screens, where a simulated one may stand in for it. What is recorded or
 * shared reads `sharedUserLocation` of the store: that is always the phone's own.
 */
export const shownLocation = () => asShown(useAppStore.getState()).sharedUserLocation;

export function onShownLocation(listener: () => void): () => void {
  return useAppStore.subscribe((state) => asShown(state).sharedUserLocation, listener);
}
