import { StyleSheet, View } from "react-native";
import { applyLanguageOverride, syncLayoutDirection } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { layoutDirection } from "@/platform/layoutDirection";
import { flushPersistedState, useAppStore } from "@/store/appStore";
import { PELLMORA_THEME_SEED } from "@/theme/seeds";
import { SegmentedControl } from "../SegmentedControl";

const BLUE = "#0c76ee";
const PLAIN = { devThemeOverrideEnabled: true, nightMode: false, amoledMode: false };
const LOOKS = {
  brand: { ...PLAIN, devThemeSeed: PELLMORA_THEME_SEED },
  blue: { ...PLAIN, devThemeSeed: BLUE },
  night: { ...PLAIN, nightMode: true },
  amoled: { ...PLAIN, amoledMode: true },
};

async function setDirection(rtl: boolean) {
  const language = rtl ? "ar" : "en";
  useAppStore.getState().setLanguageOverride(language);
  applyLanguageOverride(language);
  if (!syncLayoutDirection()) return;
  await flushPersistedState();
  await layoutDirection.reloadApp();
}

/** The blue look is light or dark as the device is. */
export function LookPicker() {
  const look = useAppStore((state) => {
    if (state.nightMode) return "night";
    if (state.amoledMode) return "amoled";
    return state.devThemeSeed === BLUE ? "blue" : "brand";
  });
  return (
    <View style={styles.pickers}>
      <SegmentedControl
        segments={[
          { value: "brand", label: "Brand" },
          { value: "blue", label: "Blue" },
          { value: "night", label: "Night" },
          { value: "amoled", label: "AMOLED" },
        ]}
        value={look}
        onChange={(next) => useAppStore.setState(LOOKS[next])}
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
