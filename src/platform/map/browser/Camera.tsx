import { useImperativeHandle } from "react";
import type { CameraProps } from "@/platform/map/types";
import { useEngine } from "./engine";
import { moveCamera } from "./moveCamera";

export function Camera({ ref }: CameraProps) {
  const { engine } = useEngine();
  // Keep the handle stable: callers take a new handle for a new map and repeat the last move.
  useImperativeHandle(
    ref,
    () => ({ setStop: (next) => !engine.removed && moveCamera(engine.map, next) }),
    [engine],
  );
  return null;
}
