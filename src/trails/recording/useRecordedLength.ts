import { useMemo, useState } from "react";
import { trailLengthM } from "@/geo/trail/trailPath";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import { useAppActive } from "@/ui/useAppActive";

/**
 * The recorded points without GPS spikes, as they will be saved. Unchanged while the app isn't active: on a
 * long trail, each new point takes a while to show.
 */
export function useRecordedLine(): TrailPoint[] {
  const isActive = useAppActive();
  const latest = useAppStore((state) => state.recordingPoints);
  const [points, setPoints] = useState(latest);
  if (points !== latest && isActive) setPoints(latest);
  const intervalM = useAppStore((state) => state.trailIntervalM);
  return useMemo(() => filterTrailSpikes(points, intervalM), [points, intervalM]);
}

export function useRecordedLengthM(): number {
  const line = useRecordedLine();
  return useMemo(() => trailLengthM(line), [line]);
}
