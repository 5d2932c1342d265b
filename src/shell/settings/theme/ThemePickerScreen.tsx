import { useLayoutEffect, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { endTrial, keepTheme, storedSeed, type ThemeSeed, tryTheme } from "@/theme/chosenTheme";
import { Fonts } from "@/theme/fonts";
import { ThemeContext, ThemeEffectContext, useM3Colors } from "@/theme/ThemeContext";
import { useThemeOf } from "@/theme/useComposedTheme";
import { Button } from "@/ui/buttons/Button";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { useCompactScale } from "@/ui/layout/useCompactScale";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { ThemeGrid } from "./ThemeGrid";
import { ADAPTIVE_THEMES, BOLD_THEMES } from "./themeOptions";
import { ThemePreview } from "./ThemePreview";

const COLUMN_GAP = 24;

/** Shows the app in each theme at a press; the one in force comes back unless another is applied. */
export function ThemePickerScreen() {
  const [seed, setSeed] = useState(() => storedSeed(useAppStore.getState()));
  const { colors, effect } = useThemeOf(seed);
  const goBack = useGoBack();
  const isKept = useRef(false);
  useLayoutEffect(() => endTrial, []);

  function choose(chosen: ThemeSeed) {
    if (isKept.current) return;
    setSeed(chosen);
    tryTheme(chosen);
  }
  function keep() {
    if (isKept.current) return;
    isKept.current = true;
    keepTheme(seed);
    // The screens behind this one take the colours before they are seen.
    requestAnimationFrame(goBack);
  }
  return (
    <ThemeContext value={colors}>
      <ThemeEffectContext value={effect}>
        <ThemeBackground>
          <Picker seed={seed} onChoose={choose} onKeep={keep} />
        </ThemeBackground>
      </ThemeEffectContext>
    </ThemeContext>
  );
}

interface Props {
  seed: ThemeSeed;
  onChoose: (seed: ThemeSeed) => void;
  onKeep: () => void;
}

function Picker({ seed, onChoose, onKeep }: Props) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const isWide = width > height;
  const scale = useCompactScale(800, 0.75);
  const isSettled = useDeferredMount();
  const grid = { selected: seed, onSelect: onChoose, scale };
  return (
    <>
      <ScrollingSubScreen
        title={t("themePicker.title")}
        style={[styles.content, isWide && styles.columns]}
        bottomRoom={isWide ? 24 : 100}
      >
        {isSettled && (
          <>
            <View aria-hidden style={isWide && styles.column}>
              <SectionLabel text={t("themePicker.previewLabel")} />
              <ThemePreview scale={scale} />
            </View>
            <View style={isWide && styles.column}>
              <SectionLabel text={t("themePicker.boldLabel")} isHeading />
              <ThemeGrid label={t("themePicker.boldLabel")} options={BOLD_THEMES} {...grid} />
              <SectionLabel text={t("themePicker.adaptiveLabel")} isHeading />
              <ThemeGrid
                label={t("themePicker.adaptiveLabel")}
                options={ADAPTIVE_THEMES}
                {...grid}
              />
            </View>
          </>
        )}
      </ScrollingSubScreen>
      <View style={[styles.bar, { bottom: bottom + 16 }, isWide && styles.halfBar]}>
        <Button title={t("themePicker.apply")} onPress={onKeep} />
      </View>
    </>
  );
}

function SectionLabel({ text, isHeading = false }: { text: string; isHeading?: boolean }) {
  const colors = useM3Colors();
  return (
    <Text
      role={isHeading ? "heading" : undefined}
      style={[styles.section, { color: colors.primary }]}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: SETTINGS_GUTTER },
  columns: { flexDirection: "row", gap: COLUMN_GAP },
  column: { flex: 1 },
  section: {
    marginTop: 16,
    marginBottom: 8,
    fontFamily: Fonts.semiBold,
    fontSize: 14,
    lineHeight: 20,
  },
  bar: { position: "absolute", start: SETTINGS_GUTTER, end: SETTINGS_GUTTER },
  // Below the preview; the themes scroll beside it.
  halfBar: { end: "50%", marginEnd: COLUMN_GAP / 2 },
});
