import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";
import { type HomeMode, offersTrails } from "./homeMode";

/** The list that is shown. Without a trail it is that of the pins, also once there is one again. */
export function useHomeMode() {
  const offered = useAppStore(offersTrails);
  const [mode, setMode] = useState<HomeMode>("navigate");
  if (!offered && mode !== "navigate") setMode("navigate");
  useEffect(() => {
    if (mode === "trails") useAppStore.getState().queueMissingTrailElevations();
  }, [mode]);
  return { mode, setMode, offered };
}
