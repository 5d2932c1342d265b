import { useMemo } from "react";
import { trailLengthM } from "@/geo/trail/trailPath";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import { useAppStore } from "@/store/appStore";

/** The recorded points without GPS spikes, as they will be saved. */
export function useRecordedLine(): TrailPoint[] {
  const points = useAppStore((state) => state.recordingPoints);
  const intervalM = useAppStore((state) => state.trailIntervalM);
  return useMemo(() => filterTrailSpikes(points, intervalM), [points, intervalM]);
}

export function useRecordedLengthM(): number {
  const line = useRecordedLine();
  return useMemo(() => trailLengthM(line), [line]);
}
