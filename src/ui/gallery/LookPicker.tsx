import { StyleSheet, View } from "react-native";
import { applyLanguageOverride, syncLayoutDirection } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { layoutDirection } from "@/platform/layoutDirection";
import { flushPersistedState, useAppStore } from "@/store/appStore";
import { SegmentedControl } from "../SegmentedControl";

const LOOKS = {
  system: { nightMode: false, amoledMode: false },
  night: { nightMode: true, amoledMode: false },
  amoled: { nightMode: false, amoledMode: true },
};

async function setDirection(rtl: boolean) {
  const language = rtl ? "ar" : "en";
  useAppStore.getState().setLanguageOverride(language);
  applyLanguageOverride(language);
  if (!syncLayoutDirection()) return;
  await flushPersistedState();
  await layoutDirection.reloadApp();
}

/** Light and dark follow the system. */
export function LookPicker() {
  const nightMode = useAppStore((state) => state.nightMode);
  const amoledMode = useAppStore((state) => state.amoledMode);
  return (
    <View style={styles.pickers}>
      <SegmentedControl
        segments={[
          { value: "system", label: "System" },
          { value: "night", label: "Night" },
          { value: "amoled", label: "AMOLED" },
        ]}
        value={nightMode ? "night" : amoledMode ? "amoled" : "system"}
        onChange={(look) => useAppStore.setState(LOOKS[look])}
      />
      <SegmentedControl
        segments={[
          { value: "ltr", label: "Left to right" },
          { value: "rtl", label: "Right to left" },
        ]}
        value={IS_RTL ? "rtl" : "ltr"}
        onChange={(direction) => void setDirection(direction === "rtl")}
      />
    </View>
  );
}

const styles = StyleSheet.create({ pickers: { padding: 16, gap: 8 } });
