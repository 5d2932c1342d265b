/*
 * Lets the user choose between true and magnetic north, with advice and an explanation below the
 * choices. The cards come from a constant table, and the checked one is the card whose mode equals
 * `northMode` in the app store. A press writes the new mode to the store, which renders the cards
 * again with the check moved.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { RadioCard } from "@/ui/choice/RadioCard";
import { Text } from "@/ui/text/Text";
import { ChoiceScreen, ExplainerHeading, Paragraph } from "./ChoiceScreen";

/**
 * `as const` keeps the modes and text keys as literal types, so that the setter and `t` accept
 * them without casts.
 */
const CHOICES = [
  {
    mode: "true",
    icon: "n",
    title: "northReference.trueTitle",
    subtitle: "northReference.trueSubtitle",
  },
  {
    mode: "magnetic",
    icon: "magnet",
    title: "northReference.magneticTitle",
    subtitle: "northReference.magneticSubtitle",
  },
] as const;

/**
 * Paragraphs in reading order. Each key also serves as the React key, so it must not appear twice.
 */
const EXPLAINER = [
  "northReference.explainerP1",
  "northReference.explainerP2",
  "northReference.explainerP3",
  "northReference.explainerP4",
  "northReference.explainerP5",
] as const;

export function NorthReferenceScreen() {
  const t = useT();
  const colors = useM3Colors();
  const northMode = useAppStore((state) => state.northMode);
  const setNorthMode = useAppStore((state) => state.setNorthMode);
  return (
    <ChoiceScreen
      title={t("northReference.title")}
      below={
        <>
          <Text style={[styles.advice, { color: colors.onSurface }]}>
            {t("northReference.recommendation")}
          </Text>
          <ExplainerHeading text={t("northReference.explainerHeading")} />
          {EXPLAINER.map((key) => (
            <Paragraph key={key} text={t(key)} />
          ))}
        </>
      }
    >
      {CHOICES.map(({ mode, icon, title, subtitle }) => (
        <RadioCard
          key={mode}
          icon={icon}
          title={t(title)}
          subtitle={t(subtitle)}
          checked={mode === northMode}
          onPress={() => {
            // Pressing the card that is already checked gives no haptic and writes nothing to the
            // store.
            if (mode === northMode) return;
            hapticTabSwitch();
            setNorthMode(mode);
          }}
        />
      ))}
    </ChoiceScreen>
  );
}

const styles = StyleSheet.create({
  advice: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
});
