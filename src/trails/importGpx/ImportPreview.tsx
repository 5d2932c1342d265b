import { useRouter } from "expo-router";
import { useState } from "react";
import { FlatList, Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { DEFAULT_GROUP_COLOR, GROUP_COLORS } from "@/marks/groupColors";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { GroupedList } from "@/ui/list/GroupedList";
import { groupedPositionAt } from "@/ui/list/groupedRows";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { ScrollEdgeFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import type { GpxImportListItem, GpxPreview } from "./importItems";
import { ImportMap } from "./ImportMap";
import { ImportRow } from "./ImportRow";
import { LeftOut } from "./LeftOut";

/** Of the window's height, above the list: that has to be read as well. */
const MAP_SHARE = 0.42;
const MAP_SHARE_BESIDE = 0.5;
/** Over it, the list fades out above the button. */
const END_PX = 24;

const AnimatedList = Animated.createAnimatedComponent(FlatList<GpxImportListItem>);

function saveImport(chosen: GpxImportListItem[], groupName: string | null): void {
  const { groups, importGpx } = useAppStore.getState();
  const used = new Set(groups.map(({ color }) => color));
  const color = GROUP_COLORS.find((id) => !used.has(id)) ?? DEFAULT_GROUP_COLOR;
  importGpx(
    chosen.map(({ item }) => item),
    groupName === null ? null : { name: groupName, color },
  );
}

/** Everything that a file holds, on a map and in a list to choose from. */
export function ImportPreview({ title, items, leftOut }: GpxPreview) {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const isFlat = width > height;
  const mapWidth = Math.min(
    width - 2 * SETTINGS_GUTTER,
    height * (isFlat ? MAP_SHARE_BESIDE : MAP_SHARE),
  );
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [selected, setSelected] = useState<ReadonlySet<string>>(
    () => new Set(items.map(({ key }) => key)),
  );
  const [focusedKey, setFocusedKey] = useState(items[0]?.key);
  const [intoGroup, setIntoGroup] = useState(true);
  const isAll = selected.size === items.length;

  function toggle(key: string) {
    const next = new Set(selected);
    if (!next.delete(key)) next.add(key);
    setSelected(next);
  }
  function toggleAll() {
    hapticCategoryPick();
    setSelected(new Set(isAll ? [] : items.map(({ key }) => key)));
  }
  function bringIn() {
    const chosen = items.filter(({ key }) => selected.has(key));
    saveImport(chosen, chosen.length >= 2 && intoGroup ? title : null);
    router.dismissTo("/(tabs)/home");
  }

  return (
    <View style={isFlat ? styles.beside : styles.below}>
      <View style={{ width: mapWidth + 2 * SETTINGS_GUTTER }}>
        <ImportMap entry={items.find(({ key }) => key === focusedKey)} />
      </View>
      <View style={styles.choice}>
        <View style={styles.header}>
          <Text style={[styles.count, { color: colors.onSurfaceVariant }]}>
            {t("gpxImport.selectedCount", { selected: selected.size, total: items.length })}
          </Text>
          <Pressable role="button" hitSlop={12} onPress={toggleAll}>
            <Text style={[styles.all, { color: colors.primary }]}>
              {t(isAll ? "gpxImport.selectNone" : "gpxImport.selectAll")}
            </Text>
          </Pressable>
        </View>
        <View style={styles.list}>
          <GroupedList>
            <AnimatedList
              data={items}
              extraData={[selected, focusedKey]}
              keyExtractor={({ key }) => key}
              onScroll={onScroll}
              scrollEventThrottle={16}
              contentContainerStyle={styles.content}
              renderItem={({ item, index }) => (
                <ImportRow
                  entry={item}
                  position={groupedPositionAt(index, items.length)}
                  checked={selected.has(item.key)}
                  focused={item.key === focusedKey}
                  onFocus={() => setFocusedKey(item.key)}
                  onToggle={() => toggle(item.key)}
                />
              )}
              ListFooterComponent={
                <View style={styles.footer}>
                  {selected.size >= 2 && (
                    <SettingsToggleRow
                      icon="layer-group"
                      label={t("gpxImport.intoGroup")}
                      subtitle={title}
                      value={intoGroup}
                      onValueChange={setIntoGroup}
                    />
                  )}
                  <LeftOut {...leftOut} />
                </View>
              }
            />
          </GroupedList>
          <TopFade scrollY={scrollY} />
          <ScrollEdgeFade edge="bottom" height={END_PX} />
        </View>
        <View style={[styles.button, { paddingBottom: 16 + bottom }]}>
          <Button
            title={t("gpxImport.importPins", { count: selected.size })}
            icon="file-import"
            disabled={selected.size === 0}
            onPress={bringIn}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  below: { flex: 1, alignItems: "center" },
  /** A phone on its side has no room for a list below the map. */
  beside: { flex: 1, flexDirection: "row" },
  choice: { flex: 1, alignSelf: "stretch" },
  header: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: SETTINGS_GUTTER,
    paddingVertical: 12,
  },
  count: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  all: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  list: { flex: 1 },
  content: { paddingBottom: END_PX },
  footer: { paddingTop: 12, gap: 12 },
  button: { paddingHorizontal: SETTINGS_GUTTER, paddingTop: 12 },
});
