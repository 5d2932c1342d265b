import { useIsFocused } from "expo-router/react-navigation";
import { useState } from "react";
import { useCompassPins } from "@/compass/pins/CompassPinsContext";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

const SHOWN_MS = 8000;

/** Explains the chips around the dial, the first time that there are any. */
export function PinMarkersCoach() {
  const isFocused = useIsFocused();
  const hasPins = useCompassPins().dial.length > 0;
  const isSeen = useAppStore((state) => state.hasSeenPinMarkersCoach);
  const isForced = useAppStore((state) => state.devForcePinMarkersCoach);
  if (!isFocused || !hasPins || (isSeen && !isForced)) return null;
  return <Coach />;
}

/** Mounted for one visit to the tab. */
function Coach() {
  const t = useT();
  const [isGone, setGone] = useState(false);
  if (isGone) return null;
  return (
    <SlidingCoach
      icon="location-dot"
      iconSolid
      message={t("compass.pinMarkersCoach")}
      shownMs={SHOWN_MS}
      onDismiss={() => {
        setGone(true);
        useAppStore.getState().setHasSeenPinMarkersCoach(true);
      }}
    />
  );
}
