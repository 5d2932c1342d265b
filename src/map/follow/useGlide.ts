import { useEffect, useState } from "react";
import { lerpPoint } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { metresBetween } from "./localFrame";

/** A little less than passes between two positions. */
const GLIDE_MS = 900;
const STEP_MS = 50;
/** Nobody moves this far between two positions: the last one was wrong, or old. */
const FARTHEST_M = 60;

/** Moves from place to place; the first one, and one far away, is taken at once. */
function createGlide(show: (place: LatLng | null) => void) {
  let at: LatLng | null = null;
  let timer: ReturnType<typeof setInterval> | undefined;
  const put = (place: LatLng | null) => show((at = place));
  const stop = () => clearInterval(timer);
  return {
    stop,
    moveTo(to: LatLng | null) {
      stop();
      const from = at;
      if (!from || !to || Math.hypot(...metresBetween(from, to)) > FARTHEST_M) return put(to);
      const startedAt = performance.now();
      timer = setInterval(() => {
        const part = Math.min(1, (performance.now() - startedAt) / GLIDE_MS);
        put(part < 1 ? lerpPoint(from, to, part) : to);
        if (part === 1) stop();
      }, STEP_MS);
    },
  };
}

/** The user's place on a map that stands still: positions come once a second, they walk all the time. */
export function useGlide(to: LatLng | null): LatLng | null {
  const [place, setPlace] = useState(to);
  const [glide] = useState(() => createGlide(setPlace));
  useEffect(() => glide.moveTo(to), [glide, to]);
  useEffect(() => glide.stop, [glide]);
  return to && place;
}
