/*
 * Lays out a settings tab: a title line, an optional intro and a scrolling list, with fades at the
 * edges and a floating section picker. It neither filters nor stores the selection: the owner
 * passes `active`, `query` and the finished list as children, and learns of a picked section
 * through `onSelect`. The scroll handler and the top fade share `scrollY`, while the `list` ref
 * sends the list back to its top after a new query or a pick.
 */
import { type ComponentRef, type ReactNode, useEffect, useRef } from "react";
import { type ScrollView, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { useFabMargin } from "@/ui/fab/useFabMargin";
import { FadeTab } from "@/ui/layout/FadeTab";
import { SafeArea } from "@/ui/layout/SafeArea";
import { useColumn } from "@/ui/layout/useColumn";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { resolveLabel, type SettingsGroup } from "./settingRows";
import { type SectionEntry, SettingsFab } from "./SettingsFab";
import { useSettingsScale } from "./SettingsRowBody";

interface Props {
  title: string;
  /**
   * Supplies the picker's entries; the rows in these groups aren't drawn from here.
   */
  sections: readonly SettingsGroup[];
  /** Entry of the section picker that shows all sections. */
  all: Omit<SectionEntry, "key">;
  /** Key of the selected section; null if all are shown. */
  active: string | null;
  /**
   * Gets null when the entry built from `all` is pressed.
   */
  onSelect: (key: string | null) => void;
  /** Shown after the title. */
  control?: ReactNode;
  /** Shown between title and list. */
  intro?: ReactNode;
  /** Filter text; a change scrolls the list to its top. */
  query?: string;
  /** Shows the floating button. */
  hasButton?: boolean;
  /** The list. */
  children: ReactNode;
}

/** Frame of a settings tab with a floating section menu. */
export function SectionsScreen({
  title,
  control,
  intro,
  query,
  hasButton = true,
  sections,
  all,
  active,
  onSelect,
  children,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const side = useAppStore((state) => state.fabSide);
  // Applied to the area around the list, whether or not the button is shown.
  const besideButton = useFabMargin();
  const scale = useSettingsScale();
  const column = useColumn();
  // Added to `FAB_CLEARANCE` as padding below the list, so that its last row can be scrolled clear
  // of the button and the system bar.
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // The new filter text may leave a much shorter list, so the old offset is dropped without
  // animation. A render with the same query leaves the offset alone.
  useEffect(() => list.current?.scrollTo({ y: 0, animated: false }), [query]);
  // A group without an icon yields an empty array, which `flatMap` drops: three groups of which
  // one lacks an icon give two entries, and `all` is appended as the third. Labels are resolved
  // from a snapshot of the store, so this line doesn't subscribe the screen to the state they
  // read.
  const entries = sections.flatMap(({ sectionKey, label, icon }): SectionEntry[] =>
    icon ? [{ key: sectionKey, label: resolveLabel(label, useAppStore.getState(), t), icon }] : [],
  );
  return (
    <FadeTab>
      <SafeArea style={styles.fill}>
        <View style={[column, styles.header]}>
          <Text
            role="heading"
            style={[
              styles.title,
              { color: colors.onSurface, fontSize: 28 * scale, lineHeight: 36 * scale },
            ]}
          >
            {title}
          </Text>
          {control}
        </View>
        <View style={column}>{intro}</View>
        <View style={[styles.fill, besideButton]}>
          <Animated.ScrollView
            ref={list}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            onScroll={onScroll}
            scrollEventThrottle={16}
            contentContainerStyle={[column, { paddingBottom: FAB_CLEARANCE + bottom }]}
          >
            {children}
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
        </View>
      </SafeArea>
      <BottomFade />
      {hasButton && (
        <SettingsFab
          sections={[...entries, { key: null, ...all }]}
          active={active}
          side={side}
          onSelect={(key) => {
            // The jump to the top follows each pick, even of the section that is already active,
            // for which the query effect wouldn't run.
            onSelect(key);
            list.current?.scrollTo({ y: 0, animated: false });
          }}
        />
      )}
    </FadeTab>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", paddingHorizontal: 16, paddingVertical: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold },
});
