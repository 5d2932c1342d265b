import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";
import { type HomeMode, offersTrails } from "./homeMode";

/** The selected list. Starting a rally selects it; a list that disappears gives way to the pins. */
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
