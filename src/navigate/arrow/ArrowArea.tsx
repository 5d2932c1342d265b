import { useStore } from "zustand";
import { useAppStore } from "@/store/appStore";
import type { Guidance } from "@/navigate/guidance/guidance";
import { NavErrorState } from "@/navigate/status/NavErrorState";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { ArrivalContent } from "@/navigate/arrival/ArrivalContent";
import { ArrowGroup, type ArrowMotion } from "./ArrowGroup";
import type { ArrowRoom } from "./arrowFit";
import { GpsAcquiring } from "./GpsAcquiring";

interface Props {
  guidance: Guidance;
  motion: ArrowMotion;
  target: NavigationTarget;
  room: ArrowRoom;
  /** Something disturbs the compass. */
  isDisturbed: boolean;
  onRetry: () => void;
}

/** The middle of the screen: the arrow or, while there is none, why. */
export function ArrowArea({ guidance, motion, target, room, isDisturbed, onRetry }: Props) {
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const setupError = useStore(guidance.state, (state) => state.setupError);
  const compass = useStore(guidance.state, (state) => state.compass);
  const hasPoorGps = useStore(guidance.state, (state) => state.gps.poorSignal);
  const halfAngleDeg = useStore(guidance.state, (state) => state.arcHalfAngleDeg);
  const isDotMode = useStore(guidance.state, (state) => state.isDotMode);
  const isPoorForced = useAppStore((state) => state.devForcePoorGps);
  const isWaitForced = useAppStore((state) => state.devForceGpsAcquiring);

  if (setupError) return <NavErrorState error={setupError} onRetry={onRetry} />;
  if (!hasLocation || isWaitForced) return <GpsAcquiring target={target} />;
  return (
    <>
      <ArrowGroup
        motion={motion}
        room={room}
        halfAngleDeg={halfAngleDeg}
        isDotMode={isDotMode}
        isDoubtful={isDisturbed || hasPoorGps || isPoorForced}
        // Without a compass nothing may point anywhere.
        isShown={isDotMode || compass === "works"}
      />
      <ArrivalContent target={target} />
    </>
  );
}
