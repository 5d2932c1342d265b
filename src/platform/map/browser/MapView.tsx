import { lazy, Suspense } from "react";
import type { MapViewProps } from "@/platform/map/types";
import { untilLoaded } from "@/platform/untilLoaded";

/**
 * Loads the map engine, at the latest with the first map. Import it only here: a second dynamic import
 * would make the bundler move it into the startup bundle.
 */
export const loadEngine = async () => ({
  default: (await untilLoaded("the map engine", () => import("./EngineView"))).EngineView,
});

const EngineView = lazy(loadEngine);

export function MapView(props: MapViewProps) {
  return (
    <Suspense>
      <EngineView {...props} />
    </Suspense>
  );
}
