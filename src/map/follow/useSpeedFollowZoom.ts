import { useEffect, useState } from "react";
import { useShallow } from "zustand/react/shallow";
import { followZoomForSpeed, type FollowZoomTuning } from "@/geo/followZoom";
import { shownLocation } from "@/location/shownLocation";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import { FOLLOW_TICK_MS, onFollowTick } from "./clock";
import { nextFollowZoom, restingZoom, zoomAt } from "./followZoomRun";

const selectTuning = (state: AppStoreState): FollowZoomTuning => ({
  startMph: state.devFollowZoomStartMph,
  fullMph: state.devFollowZoomFullMph,
  minZoom: state.devFollowZoomMin,
  maxZoom: state.devFollowZoomMax,
});

function zoomForNow(tuning: FollowZoomTuning): number {
  return followZoomForSpeed(shownLocation()?.speed, tuning);
}

/** From the zoom that suits the speed, towards each next one, until it is stopped. */
function driveZoom(tuning: FollowZoomTuning, show: (zoom: number) => void): () => void {
  let state = restingZoom(zoomForNow(tuning), performance.now());
  show(state.zoom);
  return onFollowTick(() => {
    const now = performance.now();
    state = nextFollowZoom(state, zoomForNow(tuning), now);
    show(zoomAt(state, now + FOLLOW_TICK_MS));
  });
}

/** Where a following camera's zoom will be at the next tick: the faster, the wider. */
export function useSpeedFollowZoom(active: boolean): number {
  const tuning = useAppStore(useShallow(selectTuning));
  const [zoom, setZoom] = useState(() => zoomForNow(tuning));
  useEffect(() => (active ? driveZoom(tuning, setZoom) : undefined), [active, tuning]);
  return zoom;
}
