/*
 * Decides what the middle of the navigation screen shows, from the guidance store and a few
 * developer switches in the app store. The checks run in order of priority: a setup error hides
 * everything else, then a missing position, then the state of the compass. Once there is a
 * position, the arrival layer is rendered after either the arrow or the compass notice. Values are
 * selected one by one, so that a change elsewhere in the guidance state doesn't render this
 * component again.
 */
import { View } from "react-native";
import { useStore } from "zustand";
import { NoCompass } from "@/compass/NoCompass";
import { ArrivalLayer } from "@/navigate/arrival/ArrivalLayer";
import { FadesOnArrival } from "@/navigate/arrival/FadesOnArrival";
import type { Guidance } from "@/navigate/guidance/guidance";
import { NavErrorState } from "@/navigate/status/NavErrorState";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { ArrowGroup, type ArrowMotion } from "./ArrowGroup";
import { type ArrowRoom, fitArrow } from "./geometry";
import { GpsAcquiring } from "./GpsAcquiring";

interface Props {
  guidance: Guidance;
  motion: ArrowMotion;
  target: NavigationTarget;
  room: ArrowRoom;
  /** Magnetic interference, or a compass that needs calibration. */
  isDisturbed: boolean;
  onRetry: () => void;
  onViewPhoto: (uri: string) => void;
}

/** The middle of the screen: the arrow, or the reason why there is none. */
export function ArrowArea({
  guidance,
  motion,
  target,
  room,
  isDisturbed,
  onRetry,
  onViewPhoto,
}: Props) {
  const colors = useM3Colors();
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const setupError = useStore(guidance.state, (state) => state.setupError);
  // A heading that has arrived counts more than the reported compass state, so the result is
  // "works" even if that state says something else.
  const compass = useStore(guidance.state, (state) => (state.hasHeading ? "works" : state.compass));
  const isCompassForcedOff = useAppStore((state) => state.devForceCompassUnavailable);
  const hasPoorGps = useStore(guidance.state, (state) => state.gps.poorSignal);
  const halfAngleDeg = useStore(guidance.state, (state) => state.arcHalfAngleDeg);
  const isDotMode = useStore(guidance.state, (state) => state.isDotMode);
  const isPoorForced = useAppStore((state) => state.devForcePoorGps);
  const isWaitForced = useAppStore((state) => state.devForceGpsAcquiring);

  // The early returns come after all the hooks above, since React needs the same hooks in the same
  // order on each render.
  if (setupError) return <NavErrorState error={setupError} colors={colors} onRetry={onRetry} />;
  if (!hasLocation || isWaitForced) {
    return <GpsAcquiring pinLatitude={target.latitude} pinLongitude={target.longitude} />;
  }
  // The developer switch replaces even a working compass. With "missing", the notice is shown,
  // unless the dot mode is on.
  const heading = isCompassForcedOff ? "missing" : compass;
  // "unknown" mounts the arrow group with `isShown` false, so neither an arrow nor a notice
  // appears until the compass state is settled, and the arrow can then fade in. The dot needs no
  // heading, so the dot mode shows the group whatever the compass reports. The notice is moved by
  // the same offset as the arrow, so it sits in the same free space.
  return (
    <>
      {heading === "works" || heading === "unknown" || isDotMode ? (
        <ArrowGroup
          motion={motion}
          room={room}
          halfAngleDeg={halfAngleDeg}
          isDotMode={isDotMode}
          isDoubtful={isDisturbed || hasPoorGps || isPoorForced}
          isShown={isDotMode || heading === "works"}
        />
      ) : (
        <FadesOnArrival>
          <View style={{ transform: [{ translateY: fitArrow(room).offset }] }}>
            <NoCompass obstacle={heading} />
          </View>
        </FadesOnArrival>
      )}
      <ArrivalLayer target={target} onViewPhoto={onViewPhoto} />
    </>
  );
}
