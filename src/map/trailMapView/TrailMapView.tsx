import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import type { TrailMapViewProps } from "./types";

/** Asked for here alone: what several parts of the app load later would be a part of the start. */
const TrailMapBody = lazy(async () => ({
  default: (await untilLoaded("the map", () => import("./TrailMapBody"))).TrailMapBody,
}));

/** The app's one map of a place and the way to it. */
export function TrailMapView(props: TrailMapViewProps) {
  return (
    <Suspense>
      <TrailMapBody {...props} />
    </Suspense>
  );
}
