import { useImperativeHandle, useLayoutEffect, useRef } from "react";
import type { CameraProps, CameraStop } from "@/platform/map/types";
import { useEngine } from "./engine";
import { moveCamera } from "./moveCamera";

export function Camera({ ref }: CameraProps) {
  const { engine } = useEngine();
  const current = useRef(engine);
  /** The app's last movement; null once the user has moved the map. */
  const lastStop = useRef<CameraStop | null>(null);

  useLayoutEffect(() => {
    current.current = engine;
    // The map that this one replaces may not have finished the movement.
    if (lastStop.current) moveCamera(engine.map, { ...lastStop.current, duration: 0 });
    engine.map.on("movestart", ({ originalEvent }) => {
      if (originalEvent) lastStop.current = null;
    });
  }, [engine]);

  // Keep the handle for the next map, too: for a new handle, callers repeat the last movement, even
  // if the user has moved the map since.
  useImperativeHandle(
    ref,
    () => ({
      setStop(stop) {
        lastStop.current = stop;
        if (!current.current.removed) moveCamera(current.current.map, stop);
      },
    }),
    [],
  );
  return null;
}
