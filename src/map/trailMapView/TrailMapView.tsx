import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import type { TrailMapViewProps } from "./types";

/** Import it only here: a second dynamic import would move it into the startup bundle. */
const TrailMapBody = lazy(async () => ({
  default: (await untilLoaded("the map", () => import("./TrailMapBody"))).TrailMapBody,
}));

/** Map of a place and the way to it; all maps of the app build on it. */
export function TrailMapView(props: TrailMapViewProps) {
  return (
    <Suspense>
      <TrailMapBody {...props} />
    </Suspense>
  );
}
