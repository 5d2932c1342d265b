import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import type { MapViewProps } from "@/platform/map/types";

/**
 * The engine's code comes with the first map. It is asked for here alone: what two parts of the app
 * load later, the bundler would make a part of the start.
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
