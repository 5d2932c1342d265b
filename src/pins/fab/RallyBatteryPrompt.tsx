/*
 * Waits for a battery restriction during a rally and then shows a dialog about it. The gate mounts
 * the check only while the prompt is due, the screen has focus and nothing suppresses it. On a
 * finding the check marks the prompt as seen, which ends its own mounting, so the visible state
 * and the restriction live in the parent, where the dialog outlasts the check.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent, useState } from "react";
import { useT } from "@/i18n";
import { type BatteryRestriction, fixBatteryRestriction } from "@/platform/power";
import { useBatteryOptimization } from "@/rally/core/restrictions";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

/** Warns once, in the first rally, that battery optimisation can stop the position sharing. */
export function RallyBatteryPrompt({ suppressed }: { suppressed: boolean }) {
  const [isShown, setShown] = useState(false);
  const [restriction, setRestriction] = useState<BatteryRestriction>("ok");
  // Undefined without a rally, so a rally's start, end and replacement each change this value.
  const rallyId = useAppStore((state) => state.activeRally?.id);
  // Closes the prompt when the rally ends or another one replaces it.
  useEffect(() => () => setShown(false), [rallyId]);
  const prompt = (found: BatteryRestriction) => {
    setRestriction(found);
    setShown(true);
  };
  return (
    <>
      <RallyBatteryGate suppressed={suppressed} onPrompt={prompt} />
      <Prompt visible={isShown} restriction={restriction} onDismiss={() => setShown(false)} />
    </>
  );
}

interface GateProps {
  /** Holds the prompt back. */
  suppressed: boolean;
  onPrompt: (restriction: BatteryRestriction) => void;
}

function RallyBatteryGate({ suppressed, onPrompt }: GateProps) {
  const isFocused = useIsFocused();
  const isDue = useAppStore(
    (state) => state.activeRally !== null && !state.hasSeenRallyBatteryPrompt,
  );
  return isDue && isFocused && !suppressed && <BatteryCheck onPrompt={onPrompt} />;
}

/** Mounted only while a prompt is due: it watches the battery settings. */
function BatteryCheck({ onPrompt }: Pick<GateProps, "onPrompt">) {
  const { restriction } = useBatteryOptimization();
  // The parent passes a new function in each render. As an effect event it is called in its latest
  // form without being a dependency, so the effect reruns only when the restriction changes.
  const prompt = useEffectEvent(onPrompt);
  useEffect(() => {
    // Returning before the flag is set keeps the check mounted, so a restriction that appears
    // later in the rally still prompts.
    if (restriction === "ok") return;
    useAppStore.getState().setHasSeenRallyBatteryPrompt(true);
    prompt(restriction);
  }, [restriction]);
  return null;
}

interface PromptProps {
  visible: boolean;
  restriction: BatteryRestriction;
  onDismiss: () => void;
}

function Prompt({ visible, restriction, onDismiss }: PromptProps) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="battery-quarter"
      title={t("rally.batteryDialogTitle")}
      message={t(
        restriction === "restricted"
          ? "rally.batteryDialogBodyRestricted"
          : "rally.batteryDialogBody",
      )}
      actions={[
        { label: t("rally.batteryDialogLater"), onPress: onDismiss },
        {
          label: t("rally.batteryDialogFix"),
          onPress() {
            // Closes the dialog without waiting for the fix, whose promise is not awaited.
            onDismiss();
            void fixBatteryRestriction(restriction);
          },
        },
      ]}
    />
  );
}
