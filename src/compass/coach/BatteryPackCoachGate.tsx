/*
 * Decides whether the battery pack hint is on screen, from the charging state, two stored flags
 * and a local dismissal. Unplugging hides the hint without marking it as seen, so it returns with
 * the next charge.
 */
import { useEffect, useState } from "react";
import { useT } from "@/i18n";
import { watchCharging } from "@/platform/power";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

function useIsCharging(): boolean {
  const [isCharging, setCharging] = useState(false);
  // What the watcher returns becomes the effect's cleanup. Until its first report the phone counts
  // as not charging.
  useEffect(() => watchCharging(setCharging), []);
  return isCharging;
}

/** Warns once about magnetic battery packs while the phone is charging. */
export function BatteryPackCoachGate({ suppressed }: { suppressed: boolean }) {
  const isCharging = useIsCharging();
  const isSeen = useAppStore((state) => state.hasSeenBatteryPackCoach);
  const isForced = useAppStore((state) => state.devForceBatteryPackCoach);
  const [isDismissed, setDismissed] = useState(false);
  if (suppressed || isDismissed || !(isForced || (isCharging && !isSeen))) return null;
  return (
    <BatteryPackCoach
      onDismiss={() => {
        // The stored flag alone would not close a forced hint, which ignores it; this state does,
        // until the gate mounts again.
        setDismissed(true);
        useAppStore.getState().setHasSeenBatteryPackCoach(true);
      }}
    />
  );
}

function BatteryPackCoach({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  return (
    <SlidingCoach
      icon="battery-half"
      iconSolid
      message={t("navigate.batteryPackCoach")}
      showClose
      onDismiss={onDismiss}
    />
  );
}
