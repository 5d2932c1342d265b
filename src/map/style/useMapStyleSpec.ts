import { useMemo } from "react";
import type { MapStyleSpec } from "@/platform/map/types";
import { useAppStore } from "@/store/appStore";
import { buildMonochromeMapStyle } from "./buildMonochromeMapStyle";
import { useMapScheme } from "./mapStyle";

/** The same document until the map is to look otherwise. */
export function useMapStyleSpec(): MapStyleSpec {
  const scheme = useMapScheme();
  const basemap = useAppStore((state) => state.mapBasemap);
  return useMemo(() => buildMonochromeMapStyle(scheme, basemap), [scheme, basemap]);
}
