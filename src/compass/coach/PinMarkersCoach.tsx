import { useIsFocused } from "expo-router/react-navigation";
import { type ReactNode, useState } from "react";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

const SHOWN_MS = 8000;

interface Props {
  /** Number of pins on the dial. */
  drawnPinsLength: number;
  /** Another hint, shown after this one: both together would push the dial off a small screen. */
  children: ReactNode;
}

/** Explains the chips around the dial, the first time that there are any. */
export function PinMarkersCoachGate({ drawnPinsLength, children }: Props) {
  const isFocused = useIsFocused();
  const isSeen = useAppStore((state) => state.hasSeenPinMarkersCoach);
  const isForced = useAppStore((state) => state.devForcePinMarkersCoach);
  if (drawnPinsLength === 0 || (isSeen && !isForced)) return children;
  return isFocused && <Visit>{children}</Visit>;
}

/** Mounted for one visit to the tab. */
function Visit({ children }: Pick<Props, "children">) {
  const [isGone, setGone] = useState(false);
  if (isGone) return children;
  return (
    <PinMarkersCoach
      onDismiss={() => {
        setGone(true);
        useAppStore.getState().setHasSeenPinMarkersCoach(true);
      }}
    />
  );
}

function PinMarkersCoach({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  return (
    <SlidingCoach
      icon="location-dot"
      iconSolid
      message={t("compass.pinMarkersCoach")}
      shownMs={SHOWN_MS}
      onDismiss={onDismiss}
    />
  );
}
