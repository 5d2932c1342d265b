/*
 * Lays out the sections of shared controls on one scrolling page, each under its name as a header.
 * The chosen look is composed into colors and an effect, which two context providers hand to
 * everything inside the page, so sections switch theme without knowing about the picker. A search
 * parameter can narrow the page to one section. The scroll position feeds the fade at the top
 * edge.
 */
import { useLocalSearchParams } from "expo-router";
import { type ComponentType, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { composeTheme } from "@/theme/composePalette";
import { ThemeContext, ThemeEffectContext } from "@/theme/ThemeContext";
import { PALETTE_SOURCE } from "@/theme/useComposedTheme";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { BannersSection } from "./BannersSection";
import { ButtonGroupSection } from "./ButtonGroupSection";
import { ButtonSection } from "./ButtonSection";
import { ConfettiSection } from "./ConfettiSection";
import { DialogSection } from "./DialogSection";
import { GroupedListSection } from "./GroupedListSection";
import { IconSection } from "./IconSection";
import { type Look, LookPicker, LOOKS } from "./LookPicker";
import { PaletteSection } from "./PaletteSection";
import { PillToggleSection } from "./PillToggleSection";
import { ProgressSection } from "./ProgressSection";
import { SegmentedControlSection } from "./SegmentedControlSection";
import { SettingsRowsSection } from "./SettingsRowsSection";
import { SheetSection } from "./SheetSection";
import { SliderSection } from "./SliderSection";
import { SnackbarSection } from "./SnackbarSection";
import { SurfaceSection } from "./SurfaceSection";
import { SwitchSection } from "./SwitchSection";

/** Every shared control; a new one adds its section here. */
const SECTIONS: Record<string, ComponentType> = {
  Buttons: ButtonSection,
  Switches: SwitchSection,
  "Segmented controls": SegmentedControlSection,
  Banners: BannersSection,
  Snackbars: SnackbarSection,
  Progress: ProgressSection,
  Sheet: SheetSection,
  Dialog: DialogSection,
  Slider: SliderSection,
  "Grouped list": GroupedListSection,
  "Settings rows": SettingsRowsSection,
  "Pill toggle": PillToggleSection,
  "Button group": ButtonGroupSection,
  Confetti: ConfettiSection,
  Palette: PaletteSection,
  Surfaces: SurfaceSection,
  Icons: IconSection,
};

/** All shared controls on one page; `?section=Sheet` shows a single section. */
export function Gallery() {
  // The look is kept here and not in the app's store, so it affects this page only and starts with
  // the brand again on each mount.
  const [look, setLook] = useState<Look>("brand");
  // Use these colors directly in this component. It sits outside the providers it renders, so
  // useM3Colors would return the surrounding theme here. The memo keeps both context values stable
  // until the look changes, so other renders don't update every section that reads them.
  const { colors, effect } = useMemo(() => composeTheme(LOOKS[look], PALETTE_SOURCE), [look]);
  const { scrollY, onScroll } = useScrollEdgeFade();
  // Undefined when the address has no such parameter, which shows everything.
  const { section } = useLocalSearchParams<{ section?: string }>();
  // The name must equal a key of SECTIONS exactly, including case: “Sheet” leaves one section,
  // “sheet” leaves none, and an empty value shows all. The order of the keys is the order on the
  // page.
  const shown = Object.entries(SECTIONS).filter(([name]) => !section || name === section);
  return (
    <ThemeContext value={colors}>
      <ThemeEffectContext value={effect}>
        <View style={[styles.page, { backgroundColor: colors.surface }]}>
          <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16}>
            <LookPicker look={look} onChange={setLook} />
            {shown.map(([name, Section]) => (
              <View key={name}>
                <SectionHeader label={name} colors={colors} />
                <Section />
              </View>
            ))}
            <View style={styles.end} />
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
          <BottomFade />
        </View>
      </ThemeEffectContext>
    </ThemeContext>
  );
}

/**
 * The end block leaves 120 of free space after the last section, so that it can be scrolled up
 * clear of the bottom fade.
 */
const styles = StyleSheet.create({ page: { flex: 1 }, end: { height: 120 } });
