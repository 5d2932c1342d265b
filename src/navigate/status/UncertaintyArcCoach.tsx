/*
 * Decides when the hint about the uncertainty arc appears, and renders it. The gate combines the
 * guidance state, the search time, the arrival and two flags of the app store; the inner component
 * supplies the text and passes the dismissal back.
 */
import { useState } from "react";
import { useStore } from "zustand";
import { useT } from "@/i18n";
import { useArrival } from "@/navigate/arrival/ArrivalProvider";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";
import { useHasSearched } from "./useNavigateIssues";

/** Shows the coach with the first uncertainty arc, until it has been dismissed once. */
export function UncertaintyArcCoachGate({ guidance }: { guidance: Guidance }) {
  // The selector returns a boolean, so a change of the angle from 20 to 25 degrees doesn't render
  // the gate again.
  const hasArc = useStore(
    guidance.state,
    ({ hasLocation, compass, arcHalfAngleDeg }) =>
      hasLocation && compass === "works" && arcHalfAngleDeg > 0,
  );
  const hasSearched = useHasSearched();
  const { isActive: isArriving } = useArrival();
  const isForced = useAppStore((state) => state.devForceArcCoach);
  const isSeen = useAppStore((state) => state.hasSeenArcCoach);
  // Needed besides the stored flag: `isForced` overrides `isSeen`, so a forced coach could not be
  // closed without it.
  const [isDismissed, setDismissed] = useState(false);
  if (!hasArc || !hasSearched || isArriving || isDismissed || (isSeen && !isForced)) return null;
  return (
    <UncertaintyArcCoach
      onDismiss={() => {
        setDismissed(true);
        useAppStore.getState().setHasSeenArcCoach(true);
      }}
    />
  );
}

/** Explains the uncertainty arc around the arrow. */
function UncertaintyArcCoach({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  return (
    <SlidingCoach
      icon="location-crosshairs"
      message={t("navigate.arcCoach")}
      showClose
      onDismiss={onDismiss}
    />
  );
}
