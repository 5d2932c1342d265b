import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import type { HomeMode } from "./homeMode";

interface Props {
  value: HomeMode;
  onChange: (mode: HomeMode) => void;
}

/** Chooses between the home tab's lists. */
export function GameModeToggle({ value, onChange }: Props) {
  const t = useT();
  return (
    <View style={styles.toggle}>
      <SegmentedControl
        iconOnly
        announceSelected
        value={value}
        onChange={onChange}
        segments={[
          { value: "navigate", icon: "location-dot", label: t("gameMode.modePins") },
          { value: "trails", icon: "route", label: t("tabs.trails") },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  toggle: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 8 },
});
