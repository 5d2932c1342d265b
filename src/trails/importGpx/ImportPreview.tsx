/*
 * Lets the user choose which items of a parsed file to import and hands the chosen ones to the app
 * store. Two independent pieces of state meet in the list: the set of selected keys, which decides
 * what is imported, and the focused key, which decides what ImportMap shows. Rows report presses
 * through callbacks, and the state lives here. The initial values are taken from the items once,
 * on mounting, so a different file needs a fresh mount.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { FlatList, Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { DEFAULT_GROUP_COLOR, GROUP_COLORS } from "@/marks/groupColors";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticCategoryPick } from "@/theme/haptics";
import { linkColor } from "@/theme/linkColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { GroupedList } from "@/ui/list/GroupedList";
import { groupedPositionAt } from "@/ui/list/groupedRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { ScrollEdgeFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import type { GpxImportListItem, GpxPreview } from "./importItems";
import { ImportMap } from "./ImportMap";
import { ImportRow } from "./ImportRow";
import { LeftOut } from "./LeftOut";

/** Largest side of the map, as a share of the window's height. */
const MAP_SHARE = 0.42;
/**
 * Portrait allows 336 of a height of 800, landscape 200 of a height of 400.
 */
const MAP_SHARE_LANDSCAPE = 0.5;
/** Height over which the list fades out above the button. */
const FADE_PX = 24;

/**
 * "as const" keeps the values as literal types instead of widening them to string, so that they
 * still count as text keys for t.
 */
const KINDS = {
  track: "gpxImport.kindTrack",
  route: "gpxImport.kindRoute",
  point: "gpxImport.kindPoint",
} as const;

/**
 * Created once at module level. Inside the component, each render would make a new component type,
 * and React would remount the list and lose its scroll position.
 */
const AnimatedList = Animated.createAnimatedComponent(FlatList<GpxImportListItem>);

/**
 * Reads the store at the moment of the press, so the groups are current without a subscription.
 * The new group gets the first colour in GROUP_COLORS that no group uses: if the first two are
 * taken, it gets the third. Once all are taken, it falls back to the default colour, which is then
 * shared. A null name imports the items without a group.
 */
function saveImport(chosen: GpxImportListItem[], groupName: string | null): void {
  const { groups, importGpx } = useAppStore.getState();
  const used = new Set(groups.map(({ color }) => color));
  const color = GROUP_COLORS.find((id) => !used.has(id)) ?? DEFAULT_GROUP_COLOR;
  importGpx(
    chosen.map(({ item }) => item),
    groupName === null ? null : { name: groupName, color },
  );
}

/** The content of a file, on a map and in a list with checkboxes. */
export function ImportPreview({ title, items, leftOut }: GpxPreview) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  // The map takes the width between the gutters unless the height limits it further. ImportMap
  // adds the gutters itself, so its container below is wider than this by two of them.
  const mapWidth = Math.min(
    width - 2 * SETTINGS_GUTTER,
    height * (isLandscape ? MAP_SHARE_LANDSCAPE : MAP_SHARE),
  );
  const { scrollY, onScroll } = useScrollEdgeFade();
  // Everything starts out selected.
  const [selected, setSelected] = useState<ReadonlySet<string>>(
    () => new Set(items.map(({ key }) => key)),
  );
  const [focusedKey, setFocusedKey] = useState(items[0]?.key);
  const [intoGroup, setIntoGroup] = useState(true);
  const isAll = selected.size === items.length;

  function toggle(key: string) {
    // Works on a copy, because React ignores a state update that passes the same Set again. delete
    // returns false if the key wasn't in the set, and in that case the key is added.
    const next = new Set(selected);
    if (!next.delete(key)) next.add(key);
    setSelected(next);
  }
  function toggleAll() {
    hapticCategoryPick();
    // A partial selection is completed first; only a full one is cleared.
    setSelected(new Set(isAll ? [] : items.map(({ key }) => key)));
  }
  function importSelected() {
    ignoreSecondTap();
    // Filtering the items, rather than walking through the set, keeps the order of the file
    // whatever order the boxes were ticked in.
    const chosen = items.filter(({ key }) => selected.has(key));
    // The switch for the group is shown from two selected items on, and the same limit applies
    // here. intoGroup stays true while the switch is hidden, so without the limit a single item
    // would get a group of its own.
    saveImport(chosen, chosen.length >= 2 && intoGroup ? title : null);
    router.dismissTo("/(tabs)/home");
  }

  // Single points have no length and show just their kind. Tracks and routes add the distance
  // after a dot, in the user's units.
  function subtitleOf({ kind, lengthM }: GpxImportListItem) {
    const kindText = t(KINDS[kind]);
    return lengthM === null ? kindText : `${kindText} · ${units.distance(lengthM)}`;
  }

  return (
    <View style={isLandscape ? styles.landscape : styles.portrait}>
      <View style={{ width: mapWidth + 2 * SETTINGS_GUTTER }}>
        <ImportMap entry={items.find(({ key }) => key === focusedKey)} />
      </View>
      <View style={styles.choice}>
        <View style={styles.header}>
          <Text style={[styles.count, { color: colors.onSurfaceVariant }]}>
            {t("gpxImport.selectedCount", { selected: selected.size, total: items.length })}
          </Text>
          <Pressable role="button" hitSlop={12} onPress={toggleAll}>
            <Text style={[styles.all, { color: linkColor(colors) }]}>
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
                  item={item}
                  position={groupedPositionAt(index, items.length)}
                  checked={selected.has(item.key)}
                  focused={item.key === focusedKey}
                  subtitle={subtitleOf(item)}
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
          <ScrollEdgeFade edge="bottom" height={FADE_PX} />
        </View>
        <View style={[styles.button, { paddingBottom: 16 + bottom }]}>
          <Button
            title={t("gpxImport.importPins", { count: selected.size })}
            icon="file-import"
            disabled={selected.size === 0}
            onPress={importSelected}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * The bottom padding of the content equals the height of the fade, so the end of the list can be
 * scrolled clear of it.
 */
const styles = StyleSheet.create({
  portrait: { flex: 1, alignItems: "center" },
  /** In landscape there is no room for the list below the map. */
  landscape: { flex: 1, flexDirection: "row" },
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
  content: { paddingBottom: FADE_PX },
  footer: { paddingTop: 12, gap: 12 },
  button: { paddingHorizontal: SETTINGS_GUTTER, paddingTop: 12 },
});
