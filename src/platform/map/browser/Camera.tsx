import { useImperativeHandle, useLayoutEffect, useRef } from "react";
import type { CameraProps, CameraStop } from "@/platform/map/types";
import { useEngine } from "./engine";
import { moveCamera } from "./moveCamera";

export function Camera({ ref }: CameraProps) {
  const { engine } = useEngine();
  const current = useRef(engine);
  /** The camera position that the app set last; null once the user has moved the map. */
  const lastStop = useRef<CameraStop | null>(null);

  useLayoutEffect(() => {
    current.current = engine;
    // After a lost GPU, the previous map may not have reached that position.
    if (lastStop.current) moveCamera(engine.map, { ...lastStop.current, duration: 0 });
    engine.map.on("movestart", ({ originalEvent }) => {
      if (originalEvent) lastStop.current = null;
    });
  }, [engine]);

  // The handle stays the same when the map is created again after a lost GPU. Callers set their last position on each new
  // handle, which would undo the user's own moves.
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
