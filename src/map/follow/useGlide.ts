import { useEffect, useState } from "react";
import { lerpPoint } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { metres } from "./localFrame";

/** Duration of a glide to a new position: it ends before the next one, a second later. */
const GLIDE_MS = 900;
const STEP_MS = 50;
/** Longer distances are jumped: the previous position was wrong or old. */
const MAX_GLIDE_M = 60;

function createGlide(onMove: (place: LatLng | null) => void) {
  let at: LatLng | null = null;
  let timer: ReturnType<typeof setInterval> | undefined;
  const put = (place: LatLng | null) => onMove((at = place));
  const stop = () => clearInterval(timer);
  return {
    stop,
    moveTo(to: LatLng | null) {
      stop();
      const from = at;
      if (!from || !to || Math.hypot(...metres(from, to)) > MAX_GLIDE_M) return put(to);
      const startedAt = performance.now();
      timer = setInterval(() => {
        const fraction = Math.min(1, (performance.now() - startedAt) / GLIDE_MS);
        put(fraction < 1 ? lerpPoint(from, to, fraction) : to);
        if (fraction === 1) stop();
      }, STEP_MS);
    },
  };
}

/** Animates the user's position from one fix to the next, which come about once a second. */
export function useGlide(to: LatLng | null): LatLng | null {
  const [place, setPlace] = useState(to);
  const [glide] = useState(() => createGlide(setPlace));
  useEffect(() => glide.moveTo(to), [glide, to]);
  useEffect(() => glide.stop, [glide]);
  return to && place;
}
