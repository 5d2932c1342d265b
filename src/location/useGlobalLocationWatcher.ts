import { useEffect } from "react";
import { startLocationWatcher } from "./watcher";

/** The app's one lasting source of positions; the root layout starts it first. */
export function useGlobalLocationWatcher(): void {
  useEffect(startLocationWatcher, []);
}
