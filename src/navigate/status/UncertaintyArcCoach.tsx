import { useState } from "react";
import { useStore } from "zustand";
import { useT } from "@/i18n";
import { useArrival } from "@/navigate/arrival/ArrivalProvider";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

/** Explains the arc around the arrow, once. */
export function UncertaintyArcCoach({ guidance }: { guidance: Guidance }) {
  const t = useT();
  const hasArc = useStore(
    guidance.state,
    ({ hasLocation, compass, arcHalfAngleDeg }) =>
      hasLocation && compass === "works" && arcHalfAngleDeg > 0,
  );
  const { isActive: isArriving } = useArrival();
  const isForced = useAppStore((state) => state.devForceArcCoach);
  const isSeen = useAppStore((state) => state.hasSeenArcCoach);
  const [isDismissed, setDismissed] = useState(false);
  if (!hasArc || isArriving || isDismissed || (isSeen && !isForced)) return null;
  return (
    <SlidingCoach
      icon="location-crosshairs"
      message={t("navigate.arcCoach")}
      showClose
      onDismiss={() => {
        setDismissed(true);
        useAppStore.getState().setHasSeenArcCoach(true);
      }}
    />
  );
}
