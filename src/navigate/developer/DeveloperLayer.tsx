import { lazy, Suspense } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";
import type { DeveloperPanelsProps } from "./DeveloperPanels";

const DeveloperPanels = lazy(async () => ({
  default: (await untilLoaded("the developer's panels", () => import("./DeveloperPanels")))
    .DeveloperPanels,
}));

/** What developers have over the way, once they have switched it on. */
export function DeveloperLayer(props: DeveloperPanelsProps) {
  const isWanted = useAppStore((state) => state.devShowGpsDebug || state.devApproachSim);
  if (!isWanted) return null;
  return (
    <Suspense fallback={null}>
      <DeveloperPanels {...props} />
    </Suspense>
  );
}
