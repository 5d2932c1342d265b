import { useMemo, useRef } from "react";
import { useSharedValue } from "react-native-reanimated";
import type { TrailMapHandle } from "@/map/trailMapView/types";
import { hapticTabSwitch } from "@/theme/haptics";

/** The bearing and the camera commands of one map, shared with its controls. */
export function useMapControls() {
  const bearing = useSharedValue(0);
  const mapRef = useRef<TrailMapHandle>(null);
  const commands = useMemo(
    () => ({
      faceNorth() {
        hapticTabSwitch();
        mapRef.current?.faceNorth();
      },
      fitAll: () => mapRef.current?.fitAll(),
      recenter: () => mapRef.current?.recenter(),
    }),
    [],
  );
  return { bearing, mapRef, ...commands };
}
