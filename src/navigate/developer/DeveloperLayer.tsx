/*
 * Loads the developer panels on demand: the import starts at the first render with one of the two
 * developer settings on, and nothing is shown until it has finished.
 */
import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";
import type { DeveloperPanelsProps } from "./DeveloperPanels";

/**
 * `lazy` needs a default export, so the named one is wrapped.
 */
const DeveloperPanels = lazy(async () => ({
  default: (await untilLoaded("the developer's panels", () => import("./DeveloperPanels")))
    .DeveloperPanels,
}));

/** The developer panels of the navigate screen. */
export function DeveloperLayer(props: DeveloperPanelsProps) {
  const isWanted = useAppStore((state) => state.devShowGpsDebug || state.devApproachSim);
  if (!isWanted) return null;
  return (
    <Suspense fallback={null}>
      <DeveloperPanels {...props} />
    </Suspense>
  );
}
