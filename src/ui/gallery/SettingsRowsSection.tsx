/*
 * Shows a group of four pressable rows, a group of two toggles and the logo below them. One
 * boolean links the groups: a press on a row of the first flips it, and the upper toggle displays
 * it. The lower toggle is disabled and fixed at off.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { GROUPED_ROW_GAP } from "@/ui/list/groupedRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";

export function SettingsRowsSection() {
  const [on, setOn] = useState(true);
  // Flips the value seen by this render, whereas the toggles hand their new value straight to
  // `setOn`.
  const press = () => setOn(!on);
  // Rows learn their place in a group from `position` alone, so adding a row at an end means
  // changing the position of its old end row, too.
  return (
    <View style={styles.list}>
      <SettingsRow position="top" icon="map" label="Leads on" onPress={press} showDot />
      <SettingsRow
        position="middle"
        icon="ruler-combined"
        label="Units"
        value="Metric"
        onPress={press}
      />
      <SettingsRow
        position="middle"
        icon="globe"
        label="A website"
        subtitle="Opens outside of the app"
        external
        onPress={press}
      />
      <SettingsRow position="bottom" icon="trash" label="Delete" destructive onPress={press} />
      <SettingsToggleRow
        position="top"
        icon="moon"
        label="Night mode"
        subtitle="Red on black"
        badge={{ label: "NEW", tone: "experimental" }}
        value={on}
        onValueChange={setOn}
      />
      <SettingsToggleRow
        position="bottom"
        label="Not now"
        value={false}
        onValueChange={setOn}
        disabled
      />
      <View style={styles.logo}>
        <PellmoraLogo accessibilityLabel="Pellmora" showBeta betaInfoOnPress />
      </View>
    </View>
  );
}

/**
 * The list has no side padding, so the logo brings its own gutter.
 */
const styles = StyleSheet.create({
  list: { gap: GROUPED_ROW_GAP },
  logo: { alignItems: "flex-start", paddingHorizontal: SETTINGS_GUTTER, paddingTop: 16 },
});
