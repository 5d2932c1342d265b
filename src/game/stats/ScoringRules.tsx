/*
 * List of the scoring rules, an icon and a translated text each, shared by the help card and the
 * help dialog.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * The text key is also the React key of its row, so no two rules may share one.
 */
const RULES = [
  { icon: "bullseye", text: "scoringHelp.hit" },
  { icon: "ruler-horizontal", text: "scoringHelp.tiers" },
  { icon: "star", text: "scoringHelp.points" },
] as const;

export function ScoringRules() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.rules}>
      {RULES.map(({ icon, text }) => (
        <View key={text} style={styles.rule}>
          <View style={styles.icon}>
            <FaIcon name={icon} size={16} color={colors.primary} solid />
          </View>
          <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{t(text)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The icon column is fixed at 20 so that the texts line up; a padding of 2 above an icon of size
 * 16 centres it on the first text line, which is 20 high.
 */
const styles = StyleSheet.create({
  rules: { gap: 12 },
  rule: { flexDirection: "row", gap: 12 },
  icon: { width: 20, alignItems: "center", paddingTop: 2 },
  text: { flex: 1, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
