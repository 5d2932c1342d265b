/*
 * Offers the normal and the saver power mode as radio cards. The app store holds the mode: a press
 * writes it, and the card whose mode equals the stored one is checked.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { RadioCard } from "@/ui/choice/RadioCard";
import { ChoiceScreen } from "./ChoiceScreen";

/**
 * The order here is the order of the cards. The literal modes are what `setPowerMode` receives.
 */
const CHOICES = [
  { mode: "normal", title: "powerMode.normalTitle", subtitle: "powerMode.normalSubtitle" },
  { mode: "saver", title: "powerMode.saverTitle", subtitle: "powerMode.saverSubtitle" },
] as const;

export function PowerModeScreen() {
  const t = useT();
  const powerMode = useAppStore((state) => state.powerMode);
  const setPowerMode = useAppStore((state) => state.setPowerMode);
  return (
    <ChoiceScreen title={t("powerMode.title")} description={t("powerMode.description")}>
      {CHOICES.map(({ mode, title, subtitle }) => (
        <RadioCard
          key={mode}
          title={t(title)}
          subtitle={t(subtitle)}
          checked={mode === powerMode}
          haptic={hapticTabSwitch}
          onPress={() => setPowerMode(mode)}
        />
      ))}
    </ChoiceScreen>
  );
}
