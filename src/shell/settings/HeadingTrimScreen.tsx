/*
 * Lets the user adjust the heading trim, shows the badge that results and explains the matter
 * below. The controls and the badge preview exchange no props: the preview reads the trim from the
 * store. The screen itself doesn't subscribe to the trim, so a change doesn't render the
 * explanations again.
 */
import { StyleSheet, View } from "react-native";
import { formatTrim, TrimChip } from "@/compass/trim/TrimChip";
import { TrimControls } from "@/compass/trim/TrimControls";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { ExplainerHeading, Paragraph } from "./ChoiceScreen";

/**
 * In reading order. Each text key also serves as the React key, so it may stand here only once.
 */
const EXPLAINER = [
  "headingTrim.explainerP1",
  "headingTrim.explainerP2",
  "headingTrim.explainerP3",
  "headingTrim.explainerP4",
] as const;

export function HeadingTrimScreen() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <ScrollingSubScreen title={t("headingTrim.title")} style={styles.content}>
      <Paragraph text={t("headingTrim.intro")} />
      <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
        <TrimControls />
      </View>
      <BadgePreview />
      <ExplainerHeading text={t("headingTrim.explainerHeading")} />
      {EXPLAINER.map((key) => (
        <Paragraph key={key} text={t(key)} />
      ))}
    </ScrollingSubScreen>
  );
}

function BadgePreview() {
  const t = useT();
  // Exactly 0 counts as no trim: the text says so and the chip is left out. Any other value,
  // negative ones included, shows the chip.
  const trim = useAppStore((state) => state.headingTrim);
  return (
    <View style={styles.preview}>
      <Paragraph text={t(trim === 0 ? "headingTrim.previewNone" : "headingTrim.previewLabel")} />
      {trim !== 0 && (
        <TrimChip
          value={trim}
          accessibilityLabel={`${t("compass.trimChip")} ${formatTrim(trim)}`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 4, paddingHorizontal: SETTINGS_GUTTER, gap: 16 },
  card: { padding: 20, paddingBottom: 8, borderRadius: 20 },
  // Same height with and without the badge, so that the slider doesn't move during a drag.
  preview: { minHeight: 84, alignItems: "center", gap: 12 },
});
