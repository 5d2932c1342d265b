import { useStore } from "zustand";
import { useAppStore } from "@/store/appStore";
import type { Guidance } from "@/navigate/guidance/guidance";
import type { GuidingWay } from "@/navigate/target/useGuidingWay";
import { DestinationToggle } from "./DestinationToggle";
import { GuidanceModeToggle } from "./GuidanceModeToggle";
import { RerouteButton } from "./RerouteButton";

interface Props {
  /** The way leads to somebody who moves on. */
  isToMember: boolean;
  guidance: Guidance;
  way: GuidingWay;
  isRerouting: boolean;
  onReroute: () => void;
}

/** How to use the trail or the route. */
export function GuidanceControls({ isToMember, guidance, way, isRerouting, onReroute }: Props) {
  const { trail, destination, route } = way;
  const canReroute = useAppStore((state) => state.devRerouteButton) || isToMember;
  const direct = useStore(guidance.state, (state) => state.direct);
  return (
    <>
      <GuidanceModeToggle
        value={direct ? "direct" : "route"}
        onChange={(mode) => guidance.setDirect(mode === "direct")}
      />
      {route && canReroute && <RerouteButton loading={isRerouting} onPress={onReroute} />}
      {!route && (
        <DestinationToggle
          value={destination}
          onToggle={() => {
            const other = destination === "start" ? "end" : "start";
            useAppStore.getState().setTrailNavDestination(trail.pinId, other);
            guidance.updateArrow();
          }}
        />
      )}
    </>
  );
}
