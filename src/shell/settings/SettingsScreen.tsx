import { type ComponentRef, useDeferredValue, useEffect, useRef, useState } from "react";
import { type ScrollView, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { SafeAreaView, useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { type Section, SectionFab } from "@/pins/fab/SectionFab";
import { PinFilterField } from "@/pins/home/PinFilterField";
import { PinFilterToggle } from "@/pins/home/PinFilterToggle";
import { useListFilter } from "@/pins/home/useListFilter";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { FAB_CLEARANCE } from "@/ui/layout/fabMetrics";
import { FadeTab } from "@/ui/layout/FadeTab";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { rowsFor } from "@/ui/settings/settingRows";
import { useSettingsScale } from "@/ui/settings/SettingsRowBody";
import { SettingsSection } from "@/ui/settings/SettingsSection";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { useSections } from "./useSections";
import { SettingsOverlays } from "./SettingsOverlays";
import { warmSwatches } from "./theme/warmSwatches";
import { VersionLine } from "./VersionLine";

/** They fill the window of a phone. */
const SECTIONS_AT_ONCE = 2;

export function SettingsScreen() {
  const t = useT();
  const colors = useM3Colors();
  const scale = useSettingsScale();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const filter = useListFilter(true);
  const isFiltering = filter.query.trim() !== "";
  const [chosen, setChosen] = useState<Section | null>(null);
  const all = useSections();
  const sections = chosen ? [chosen] : all;
  // The rest is drawn in pieces once the tab is there.
  const isWhole = useDeferredValue(useDeferredMount());
  const isEmpty = useAppStore((state) =>
    sections.every(({ group }) => rowsFor(group, filter.query, state, t).length === 0),
  );
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  useEffect(warmSwatches, []);

  function choose(section: Section | null) {
    setChosen(section);
    list.current?.scrollTo({ y: 0, animated: false });
  }
  return (
    <FadeTab>
      <SafeAreaView edges={["top", "left", "right"]} style={styles.fill}>
        <View style={styles.header}>
          <Text
            role="heading"
            style={[
              styles.title,
              { color: colors.onSurface, fontSize: 28 * scale, lineHeight: 36 * scale },
            ]}
          >
            {t("settings.title")}
          </Text>
          <PinFilterToggle
            active={filter.open}
            onPress={filter.toggle}
            accessibilityLabel={t("a11y.settings.filterToggle")}
          />
        </View>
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
        <View style={styles.fill}>
          <Animated.ScrollView
            ref={list}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            onScroll={onScroll}
            scrollEventThrottle={16}
            contentContainerStyle={{ paddingBottom: FAB_CLEARANCE + bottom }}
          >
            {(isWhole ? sections : sections.slice(0, SECTIONS_AT_ONCE)).map(({ group }) => (
              <SettingsSection
                key={all.findIndex((section) => section.group === group)}
                group={group}
                query={filter.query}
              />
            ))}
            {isEmpty && <NoMatch />}
            {isWhole && !isFiltering && !chosen && <VersionLine />}
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
        </View>
      </SafeAreaView>
      <BottomFade />
      {isWhole && (
        <>
          <SectionFab
            sections={all}
            all={{ label: t("settings.allSettings"), icon: "gear" }}
            active={chosen}
            onSelect={choose}
          />
          <SettingsOverlays />
        </>
      )}
    </FadeTab>
  );
}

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
  fill: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", paddingHorizontal: 16, paddingVertical: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold },
  filter: { paddingHorizontal: SETTINGS_GUTTER },
  noMatch: { marginTop: 96, alignItems: "center", gap: 12 },
  noMatchText: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 24 },
});
