import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import type { MapViewProps } from "@/platform/map/types";

/**
 * Map engine, loaded with the first map. Import it only here: a second dynamic import would make
 * the bundler move it into the startup bundle.
 */
const EngineView = lazy(async () => ({
  default: (await untilLoaded("the map engine", () => import("./EngineView"))).EngineView,
}));

export function MapView(props: MapViewProps) {
  return (
    <Suspense>
      <EngineView {...props} />
    </Suspense>
  );
}
