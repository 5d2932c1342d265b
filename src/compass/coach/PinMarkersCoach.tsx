import { useIsFocused } from "expo-router/react-navigation";
import { type ReactNode, useState } from "react";
import { useCompassPins } from "@/compass/pins/CompassPinsContext";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

const SHOWN_MS = 8000;

interface Props {
  /** What is said after it: two hints at once would push the dial off a small screen. */
  children: ReactNode;
}

/** Explains the chips around the dial, the first time that there are any. */
export function PinMarkersCoach({ children }: Props) {
  const isFocused = useIsFocused();
  const hasPins = useCompassPins().dial.length > 0;
  const isSeen = useAppStore((state) => state.hasSeenPinMarkersCoach);
  const isForced = useAppStore((state) => state.devForcePinMarkersCoach);
  if (!hasPins || (isSeen && !isForced)) return children;
  return isFocused && <Coach>{children}</Coach>;
}

/** Mounted for one visit to the tab. */
function Coach({ children }: Props) {
  const t = useT();
  const [isGone, setGone] = useState(false);
  if (isGone) return children;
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
