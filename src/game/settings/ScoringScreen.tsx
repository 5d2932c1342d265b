/*
 * Settings page for the bearing model of new guesses. The picker has no draft here: it shows the
 * model from the store, and a pick goes straight to chooseBearingModel, which also marks the
 * question as answered.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { chooseBearingModel } from "./bearingModel";
import { BearingModePicker } from "./BearingModePicker";

export function ScoringScreen() {
  const t = useT();
  const model = useAppStore((state) => state.guessBearingModel);
  return (
    <ScrollingSubScreen title={t("settings.scoring")} style={styles.content}>
      <BearingModePicker value={model} onChange={chooseBearingModel} />
    </ScrollingSubScreen>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 8, paddingHorizontal: SETTINGS_GUTTER },
});
