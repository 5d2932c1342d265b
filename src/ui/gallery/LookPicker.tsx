/*
 * Offers two controls for the gallery: one picks a look, the other the reading direction. They
 * work very differently. The look is passed to the parent, which composes a theme from the
 * matching entry of LOOKS, while the direction changes the app's language and may reload the whole
 * app.
 */
import { StyleSheet, View } from "react-native";
import { applyLanguageOverride, syncLayoutDirection } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { layoutDirection } from "@/platform/layoutDirection";
import { flushPersistedState, useAppStore } from "@/store/appStore";
import type { ThemeChoice } from "@/theme/composePalette";
import { BLUE_THEME_SEED, PELLMORA_THEME_SEED } from "@/theme/seeds";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";

/**
 * Base of all looks; each of the others overrides only what differs from it.
 */
const BRAND: ThemeChoice = {
  devThemeSeed: PELLMORA_THEME_SEED,
  devThemeOverrideEnabled: true,
  nightMode: false,
  amoledMode: false,
  systemScheme: "light",
};

/**
 * Checked against ThemeChoice while its own keys stay known, so that Look can be derived from
 * them. A new look also needs a segment in the picker, whose list is written by hand.
 */
export const LOOKS = {
  brand: BRAND,
  light: { ...BRAND, devThemeSeed: BLUE_THEME_SEED },
  dark: { ...BRAND, devThemeSeed: BLUE_THEME_SEED, systemScheme: "dark" },
  night: { ...BRAND, nightMode: true },
  amoled: { ...BRAND, amoledMode: true },
} satisfies Record<string, ThemeChoice>;

export type Look = keyof typeof LOOKS;

/**
 * Switches between Arabic and English, since the direction follows from the language. The override
 * is stored before it is applied.
 */
async function setDirection(rtl: boolean) {
  const language = rtl ? "ar" : "en";
  useAppStore.getState().setLanguageOverride(language);
  applyLanguageOverride(language);
  // False means there is no change that needs a reload, and the function ends here.
  if (!syncLayoutDirection()) return;
  // Must finish before the reload, which could otherwise drop the language just stored.
  await flushPersistedState();
  await layoutDirection.reloadApp();
}

interface Props {
  look: Look;
  onChange: (look: Look) => void;
}

export function LookPicker({ look, onChange }: Props) {
  return (
    <View style={styles.pickers}>
      <SegmentedControl
        segments={[
          { value: "brand", label: "Brand" },
          { value: "light", label: "Light" },
          { value: "dark", label: "Dark" },
          { value: "night", label: "Night" },
          { value: "amoled", label: "AMOLED" },
        ]}
        value={look}
        onChange={onChange}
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
