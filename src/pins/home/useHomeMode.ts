import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";
import { type HomeMode, offersTrails } from "./homeMode";

/**
 * The list that is shown. A rally comes up with its beginning. When what is shown goes, the pins take
 * its place, also once it is there again.
 */
export function useHomeMode() {
  const hasTrails = useAppStore(offersTrails);
  const hasRally = useAppStore((state) => state.activeRally !== null);
  const [mode, setMode] = useState<HomeMode>(hasRally ? "rally" : "navigate");
  const [hadRally, setHadRally] = useState(hasRally);
  if (hasRally !== hadRally) {
    setHadRally(hasRally);
    if (hasRally) setMode("rally");
  }
  const offers = { navigate: true, trails: hasTrails, rally: hasRally };
  if (!offers[mode]) setMode("navigate");
  useEffect(() => {
    if (mode === "trails") useAppStore.getState().queueMissingTrailElevations();
  }, [mode]);
  return { mode, setMode, hasTrails, hasRally };
}
