/*
 * Lets the user try out themes and keep one. A press on a swatch goes up to the screen, which
 * stores the seed in local state and starts the preview for the rest of the app. The screen also
 * works out the colours of that seed and provides them to its own content through context. "Apply"
 * passes the seed to `applyTheme` and goes back a frame later, and unmounting ends the preview in
 * each case.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { perfLog } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import {
  endPreview,
  applyTheme,
  storedSeed,
  type ThemeSeed,
  previewTheme,
} from "@/theme/chosenTheme";
import { Fonts } from "@/theme/fonts";
import { ThemeContext, ThemeEffectContext, useM3Colors } from "@/theme/ThemeContext";
import { useThemeOf } from "@/theme/useComposedTheme";
import { Button } from "@/ui/buttons/Button";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { hiddenContent } from "@/ui/hiddenContent";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { useColumn } from "@/ui/layout/useColumn";
import { useCompactScale } from "@/ui/layout/useCompactScale";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { PreviewCard } from "./PreviewCard";
import { ThemeGrid } from "./ThemeGrid";
import { ADAPTIVE_THEMES, BOLD_THEMES } from "./themeOptions";

/**
 * Shared by the scrolling content and the button bar through `styles.columns`, which keeps the two
 * in line.
 */
const COLUMN_GAP = 24;

/** Previews a theme in the whole app. Leaving without "Apply" restores the stored one. */
export function ThemePickerScreen() {
  // Read once, when the screen mounts. `getState` doesn't subscribe, so a later change in the
  // store doesn't move the selection.
  const [seed, setSeed] = useState(() => storedSeed(useAppStore.getState()));
  // These colours reach only the components below the providers. A call to `useM3Colors` in this
  // component would still read the context from above, which is why `Picker` is a component of its
  // own.
  const { colors, effect } = useThemeOf(seed);
  const goBack = useGoBack();
  // A ref and not state, because the lock must hold at once and not from the next render. The
  // screen stays up for a frame after "Apply"; without the lock, a second press could go back
  // twice, and a press on a swatch could start a new preview over the applied theme.
  const isApplied = useRef(false);
  // The effect does nothing on mount; it returns `endPreview` as its cleanup, which runs when the
  // screen unmounts, whichever way the user leaves. A layout effect cleans up in the same commit
  // that removes the screen.
  useLayoutEffect(() => endPreview, []);

  function choose(chosen: ThemeSeed) {
    if (isApplied.current) return;
    setSeed(chosen);
    previewTheme(chosen);
  }
  // The lock is set before the theme is applied, so later presses are ignored from that point on.
  // `applyTheme` comes before the way back, since unmounting ends the preview.
  function apply() {
    if (isApplied.current) return;
    isApplied.current = true;
    applyTheme(seed);
    deferredBack();
  }
  /** Goes back a frame later, when the screens below have the new colours. */
  function deferredBack() {
    perfLog("LIFECYCLE", "deferredBack-scheduled");
    requestAnimationFrame(() => {
      perfLog("LIFECYCLE", "deferredBack-fire");
      goBack();
    });
  }
  return (
    <ThemeContext value={colors}>
      <ThemeEffectContext value={effect}>
        <ThemeBackground>
          <Picker seed={seed} onChoose={choose} onApply={apply} />
        </ThemeBackground>
      </ThemeEffectContext>
    </ThemeContext>
  );
}

interface Props {
  seed: ThemeSeed;
  onChoose: (seed: ThemeSeed) => void;
  onApply: () => void;
}

function Picker({ seed, onChoose, onApply }: Props) {
  const t = useT();
  const { width, height } = useWindowDimensions();
  // A square window counts as narrow, as the width must be greater than the height.
  const isWide = width > height;
  const scale = useCompactScale(800, 0.75);
  // Until this turns true, only the title and the "Apply" button are there; the preview and the
  // grids mount afterwards.
  const isSettled = useDeferredMount();
  // Both grids get the same selection and handler and so act as one choice: picking a bold theme
  // clears the check among the adaptive ones.
  const grid = { selected: seed, onSelect: onChoose, scale };
  // The button bar lies over the scrolling content. In the narrow layout, 100 of extra room lets
  // the last swatches scroll clear of it. In the wide layout the button stands below the preview
  // column and not over the grids, and 24 is used.
  return (
    <>
      <ScrollingSubScreen
        title={t("themePicker.title")}
        style={[styles.content, isWide && styles.columns]}
        bottomRoom={isWide ? 24 : 100}
      >
        {isSettled && (
          <>
            <View {...hiddenContent(true)} style={isWide && styles.column}>
              <SectionLabel text={t("themePicker.previewLabel")} />
              <PreviewCard scale={scale} />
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
      <ApplyButton isWide={isWide} onPress={onApply} />
    </>
  );
}

/**
 * Repeats the widths of the scrolling content, so the button has the width of the first column. In
 * the wide layout an empty second column takes up the other half; without it the button would
 * stretch over both.
 */
function ApplyButton({ isWide, onPress }: { isWide: boolean; onPress: () => void }) {
  const t = useT();
  const column = useColumn();
  const { bottom } = useSafeAreaInsets();
  // `box-none` lets touches beside the button pass through to the content underneath while the
  // button still gets its own. The bar stays 16 above the safe area: with an inset of 34 it sits
  // 50 from the bottom.
  return (
    <View pointerEvents="box-none" style={[styles.bar, { bottom: bottom + 16 }]}>
      <View pointerEvents="box-none" style={[column, styles.content, isWide && styles.columns]}>
        <View style={isWide && styles.column}>
          <Button title={t("themePicker.apply")} onPress={onPress} />
        </View>
        {isWide && <View pointerEvents="none" style={styles.column} />}
      </View>
    </View>
  );
}

/**
 * Only the labels of the grids are announced as headings; the preview label leaves the role
 * undefined.
 */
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

/**
 * `columns` and `column` apply only in the wide layout. With 800 between the gutters, the gap of
 * 24 leaves 388 for each column.
 */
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
  bar: { position: "absolute", start: 0, end: 0 },
});
