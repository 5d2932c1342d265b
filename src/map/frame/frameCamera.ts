import type { CameraHandle, CameraStop } from "@/platform/map/types";

export type FrameCamera = ReturnType<typeof createFrameCamera>;

const WORLD: CameraStop = { center: [0, 0], zoom: 1 };

/**
 * The camera of a `MapFrame`, which can be moved at any time: the last movement is repeated for a new map
 * and once its style has loaded. Android's map ignores movements until then.
 */
export function createFrameCamera() {
  let engine: CameraHandle | null = null;
  let lastStop = WORLD;
  let hasStyle = false;
  const repeat = () => engine?.setStop({ ...lastStop, duration: 0 });
  return {
    setStop(stop: CameraStop) {
      lastStop = stop;
      engine?.setStop(stop);
    },
    attach(next: CameraHandle | null) {
      engine = next;
      hasStyle = false;
      repeat();
    },
    onStyleLoaded() {
      if (!hasStyle) repeat();
      hasStyle = true;
    },
  };
}
