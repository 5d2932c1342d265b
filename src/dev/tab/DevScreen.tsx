/*
 * Draws the developer settings from the SECTIONS list, with a choice of one section or all. The
 * choice lives in this component alone: SectionsScreen is given it and reports a new one through
 * onSelect, and the filter below decides which sections are rendered.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SectionsScreen } from "@/ui/settings/SectionsScreen";
import { SettingsSection } from "@/ui/settings/SettingsSection";
import { Text } from "@/ui/text/Text";
import { SECTIONS } from "./sections";

/** Switches, simulated states and logs for developers. */
export function DevScreen() {
  const colors = useM3Colors();
  // Holds a sectionKey; null stands for all sections, and is what the screen starts with.
  const [selected, select] = useState<string | null>(null);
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
      active={selected}
      onSelect={select}
    >
      {SECTIONS.filter(({ sectionKey }) => selected === null || sectionKey === selected).map(
        (section) => (
          <SettingsSection key={section.sectionKey} {...section} />
        ),
      )}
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
