/*
 * Offers the switch between direct and route guidance, and beside it one control that depends on
 * the kind of path. A directions route can get a reroute button; a trail without a route gets the
 * choice of its end instead. The mode lives in the guidance store, the chosen end in the app store
 * under the pin of the trail.
 */
import { useStore } from "zustand";
import type { Guidance } from "@/navigate/guidance/guidance";
import type { GuidanceTrail } from "@/navigate/target/useGuidanceTrail";
import { useAppStore } from "@/store/appStore";
import { DestinationToggle } from "./DestinationToggle";
import { GuidanceModeToggle } from "./GuidanceModeToggle";
import { RerouteButton } from "./RerouteButton";

interface Props {
  /** The target is a rally member, who may move. */
  isToMember: boolean;
  guidance: Guidance;
  guidanceTrail: GuidanceTrail;
  isRerouting: boolean;
  onReroute: () => void;
}

/** Buttons for the guidance along a trail or a directions route. */
export function GuidanceControls({
  isToMember,
  guidance,
  guidanceTrail,
  isRerouting,
  onReroute,
}: Props) {
  const { trail, destination, route } = guidanceTrail;
  // A route to a member can be requested again because the target may have moved. For other
  // targets the button needs the developer switch.
  const canReroute = useAppStore((state) => state.devRerouteButton) || isToMember;
  const direct = useStore(guidance.state, (state) => state.direct);
  // The toggle stores the other end first and updates the arrow afterwards, so that whatever the
  // update reads from the store is already the new end.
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
