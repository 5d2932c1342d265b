/*
 * Draws the settings tab: sections of rows, a text filter, and a choice of one section or all of
 * them. For a quick first display it draws a few sections, and adds the rest, the overlays and the
 * version line in a later render. The picked section narrows the list here, while the query is
 * handed down so that each section can apply it to its own rows.
 */
import { useDeferredValue, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { PinFilterField } from "@/pins/home/PinFilterField";
import { PinFilterToggle } from "@/pins/home/PinFilterToggle";
import { useListFilter } from "@/pins/home/useListFilter";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SectionsScreen } from "@/ui/settings/SectionsScreen";
import { rowsFor } from "@/ui/settings/settingRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsSection } from "@/ui/settings/SettingsSection";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { SettingsOverlays } from "./SettingsOverlays";
import { warmGeneratedPaletteCache } from "./theme/warmGeneratedPaletteCache";
import { useSections } from "./useSections";
import { VersionLine } from "./VersionLine";

/** Sections drawn at first; they fill a phone's screen. */
const INITIAL_SECTIONS = 2;

export function SettingsScreen() {
  const t = useT();
  const filter = useListFilter(true);
  // A query of nothing but spaces counts as no filter.
  const isFiltering = filter.query.trim() !== "";
  // Null stands for all sections, otherwise this is the `sectionKey` of the picked one.
  const [selected, select] = useState<string | null>(null);
  const all = useSections();
  // Narrows by the picked section alone. The screen still gets the full list in `all`, so the
  // other sections stay on offer.
  const sections = all.filter(({ sectionKey }) => selected === null || sectionKey === selected);
  // The other sections follow at a low priority.
  const isWhole = useDeferredValue(useDeferredMount());
  // Looks at all sections in the selection, including those not drawn yet, so the message can't
  // flash up during the first render because a match is further down. The selector returns a
  // boolean, so a store change renders the screen again through it only when the result flips.
  const isEmpty = useAppStore((state) =>
    sections.every((section) => rowsFor(section, filter.query, state, t).length === 0),
  );
  // The empty list runs this once after the first mount, so the work doesn't hold up the first
  // display.
  useEffect(warmGeneratedPaletteCache, []);
  // The slice is taken after narrowing by section, so a section picked early is drawn at once,
  // wherever it stands in the full list.
  return (
    <>
      <SectionsScreen
        title={t("settings.title")}
        control={
          <PinFilterToggle
            active={filter.open}
            onPress={filter.toggle}
            accessibilityLabel={t("a11y.settings.filterToggle")}
          />
        }
        intro={
          <View style={styles.filter}>
            <PinFilterField
              active={filter.open}
              query={filter.query}
              onChangeQuery={filter.setQuery}
              onClear={() => filter.setQuery("")}
              placeholder={t("settings.filterPlaceholder")}
              accessibilityLabel={t("a11y.settings.filterInput")}
            />
          </View>
        }
        query={filter.query.trim()}
        sections={all}
        all={{ label: t("settings.allSettings"), icon: "gear" }}
        active={selected}
        onSelect={select}
        hasButton={isWhole}
      >
        {(isWhole ? sections : sections.slice(0, INITIAL_SECTIONS)).map((section) => (
          <SettingsSection key={section.sectionKey} {...section} query={filter.query} />
        ))}
        {isEmpty && <NoMatch />}
        {isWhole && !isFiltering && selected === null && <VersionLine />}
      </SectionsScreen>
      {isWhole && <SettingsOverlays />}
    </>
  );
}

/**
 * Takes the place of the rows when the filter leaves none in the sections looked at.
 */
function NoMatch() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.noMatch}>
      <FaIcon name="filter" size={48} color={colors.outlineVariant} solid />
      <Text style={[styles.noMatchText, { color: colors.onSurface }]}>
        {t("settings.noFilterMatchTitle")}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  filter: { paddingHorizontal: SETTINGS_GUTTER },
  noMatch: { marginTop: 96, alignItems: "center", gap: 12 },
  noMatchText: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 24 },
});
