import { useStore } from "zustand";
import type { TrailEnd } from "@/geo/trailProjection";
import { useAppStore } from "@/store/appStore";
import type { Guidance } from "@/navigate/guidance/guidance";
import { DestinationToggle } from "./DestinationToggle";
import { GuidanceModeToggle } from "./GuidanceModeToggle";

interface Props {
  guidance: Guidance;
  targetId: string;
  destination: TrailEnd;
}

/** How to use the trail. */
export function GuidanceControls({ guidance, targetId, destination }: Props) {
  const direct = useStore(guidance.state, (state) => state.direct);
  return (
    <>
      <GuidanceModeToggle
        value={direct ? "direct" : "route"}
        onChange={(mode) => guidance.setDirect(mode === "direct")}
      />
      <DestinationToggle
        value={destination}
        onToggle={() => {
          const other = destination === "start" ? "end" : "start";
          useAppStore.getState().setTrailNavDestination(targetId, other);
          guidance.update();
        }}
      />
    </>
  );
}
