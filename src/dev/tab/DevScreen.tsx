import { useState } from "react";
import { StyleSheet } from "react-native";
import type { Section } from "@/ui/settings/SectionFab";
import { SectionsScreen } from "@/ui/settings/SectionsScreen";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SettingsSection } from "@/ui/settings/SettingsSection";
import { Text } from "@/ui/text/Text";
import { SECTIONS } from "./sections";

/** Switches, simulated states and logs for those who build the app. */
export function DevScreen() {
  const colors = useM3Colors();
  const [chosen, choose] = useState<Section | null>(null);
  return (
    <SectionsScreen
      title="Developer"
      intro={
        <Text style={[styles.legend, { color: colors.onSurfaceVariant }]}>
          Chips marked * and switches' "Default" are the shipping value
        </Text>
      }
      sections={SECTIONS}
      all={{ label: "All Developer", icon: "code" }}
      active={chosen}
      onSelect={choose}
    >
      {SECTIONS.filter((section) => !chosen || section === chosen).map((section) => (
        <SettingsSection key={section.icon} group={section.group} />
      ))}
    </SectionsScreen>
  );
}

const styles = StyleSheet.create({
  legend: {
    paddingHorizontal: 16,
    paddingBottom: 8,
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
  },
});
