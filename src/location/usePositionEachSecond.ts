import { useEffect } from "react";
import { useAppStore } from "@/store/appStore";

/** Number of mounted hooks that need it: a sheet can lie above a map. */
let users = 0;

/** Lets the position watcher deliver a position every second, as for a map that follows the user. */
export function usePositionEachSecond(isNeeded: boolean): void {
  useEffect(() => {
    if (!isNeeded) return;
    const { setMapViewActive } = useAppStore.getState();
    users += 1;
    setMapViewActive(true);
    return () => {
      users -= 1;
      setMapViewActive(users > 0);
    };
  }, [isNeeded]);
}
