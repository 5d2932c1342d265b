import { useEffect } from "react";
import { useAppStore } from "@/store/appStore";

/** Lets the position watcher deliver a position every second, as for a map that follows the user. */
export function usePositionEachSecond(isNeeded: boolean): void {
  useEffect(() => {
    if (!isNeeded) return;
    const { setMapViewActive } = useAppStore.getState();
    setMapViewActive(true);
    return () => setMapViewActive(false);
  }, [isNeeded]);
}
