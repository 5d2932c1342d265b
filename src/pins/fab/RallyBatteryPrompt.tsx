import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent, useState } from "react";
import { useT } from "@/i18n";
import { liftRestriction } from "@/platform/power";
import { useBatteryRestriction } from "@/rally/hindrances/useHindrances";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

/** Says once that the phone may stop sharing in a pocket, when that begins to matter. */
export function RallyBatteryPrompt({ isHeldBack }: { isHeldBack: boolean }) {
  const isFocused = useIsFocused();
  const isDue = useAppStore(
    (state) => state.activeRally !== null && !state.hasSeenRallyBatteryPrompt,
  );
  const [isShown, setShown] = useState(false);
  const isWanted = isDue && isFocused && !isHeldBack;
  return (
    <>
      {isWanted && <Gate onPrompt={() => setShown(true)} />}
      <Prompt visible={isShown} onDismiss={() => setShown(false)} />
    </>
  );
}

function Gate({ onPrompt }: { onPrompt: () => void }) {
  const isRestricted = useBatteryRestriction() !== "ok";
  const prompt = useEffectEvent(() => onPrompt());
  useEffect(() => {
    if (!isRestricted) return;
    useAppStore.getState().setHasSeenRallyBatteryPrompt(true);
    prompt();
  }, [isRestricted]);
  return null;
}

function Prompt({ visible, onDismiss }: { visible: boolean; onDismiss: () => void }) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="battery-quarter"
      title={t("rally.batteryDialogTitle")}
      message={t("rally.batteryDialogBody")}
      actions={[
        { label: t("rally.batteryDialogLater"), onPress: onDismiss },
        {
          label: t("rally.batteryDialogFix"),
          onPress() {
            onDismiss();
            void liftRestriction();
          },
        },
      ]}
    />
  );
}
