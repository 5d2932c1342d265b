import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from "react";
import type { CameraProps, CameraStop } from "@/platform/map/types";
import { useEngine } from "./engine";
import { moveCamera } from "./moveCamera";

export function Camera({ initialViewState, ref, ...stop }: CameraProps) {
  const { engine } = useEngine();
  const { center, bounds, zoom, bearing, pitch, padding, duration, easing } = stop;
  const begun = useRef(false);

  const move = useEffectEvent((next: CameraStop) => {
    if (!engine.removed) moveCamera(engine.map, next);
  });
  const begin = useEffectEvent(() => {
    if (initialViewState && !begun.current) move(initialViewState);
    begun.current = true;
  });
  useLayoutEffect(() => begin(), []);
  useLayoutEffect(() => {
    move({ center, bounds, zoom, bearing, pitch, padding, duration, easing });
  }, [center, bounds, zoom, bearing, pitch, padding, duration, easing]);
  // Keep the handle stable: callers take a new handle for a new map and repeat the last move.
  useImperativeHandle(
    ref,
    () => ({ setStop: (next) => !engine.removed && moveCamera(engine.map, next) }),
    [engine],
  );
  return null;
}
