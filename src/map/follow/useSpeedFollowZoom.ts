import { useCallback, useEffect, useState } from "react";
import { useShallow } from "zustand/react/shallow";
import { followZoomForSpeed, type FollowZoomTuning } from "@/geo/followZoom";
import { shownLocation } from "@/location/shownLocation";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import { onFollowTick } from "./clock";
import { type FollowZoom, nextFollowZoom, restingZoom, zoomAt } from "./followZoomRun";

const selectTuning = (state: AppStoreState): FollowZoomTuning => ({
  startMph: state.devFollowZoomStartMph,
  fullMph: state.devFollowZoomFullMph,
  minZoom: state.devFollowZoomMin,
  maxZoom: state.devFollowZoomMax,
});

function targetZoom(tuning: FollowZoomTuning): number {
  return followZoomForSpeed(shownLocation()?.speed, tuning);
}

/** Starts at the zoom for the current speed and reports each change until it is stopped. */
function runFollowZoom(tuning: FollowZoomTuning, onChange: (zoom: FollowZoom) => void) {
  let zoom = restingZoom(targetZoom(tuning), performance.now());
  onChange(zoom);
  return onFollowTick(() => {
    const wasRunning = zoom.running;
    zoom = nextFollowZoom(zoom, targetZoom(tuning), performance.now());
    if (wasRunning || zoom.running) onChange(zoom);
  });
}

/**
 * The zoom of the follow camera as a function of time: the faster the user, the wider the view. The
 * function changes with each step towards another zoom.
 */
export function useSpeedFollowZoom(active: boolean): (t: number) => number {
  const tuning = useAppStore(useShallow(selectTuning));
  const [zoom, setZoom] = useState(() => restingZoom(targetZoom(tuning), performance.now()));
  useEffect(() => (active ? runFollowZoom(tuning, setZoom) : undefined), [active, tuning]);
  return useCallback((t: number) => zoomAt(zoom, t), [zoom]);
}
