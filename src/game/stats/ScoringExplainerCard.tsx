/*
 * Inline form of the scoring help: title, rules and a button to close it. It keeps no state, so
 * the parent must stop rendering it when onDismiss is called. The rules and texts are the same as
 * in ScoringExplainerDialog, so a change to them shows in both.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { Text } from "@/ui/text/Text";
import { ScoringRules } from "./ScoringRules";

/** The scoring rules, until dismissed. */
export function ScoringExplainerCard({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("scoringHelp.title")}
      </Text>
      <ScoringRules />
      <Button title={t("scoringHelp.gotIt")} onPress={onDismiss} scrollCancel />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, padding: 16, gap: 16 },
  title: { fontFamily: Fonts.bold, fontSize: 17, lineHeight: 24 },
});
