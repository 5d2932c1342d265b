import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { getIconColors, getIconDef } from "@/marks/icons";
import { Fonts } from "@/theme/fonts";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { GroupedListItem } from "@/ui/list/GroupedList";
import { GROUPED_ROW_GAP, type GroupedPosition } from "@/ui/list/groupedRows";
import {
  ROW_PADDING,
  ROW_TILE_GAP,
  ROW_TILE_SIZE,
  SELECTED_ROW_BORDER_WIDTH,
} from "@/ui/list/rowMetrics";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import type { GpxImportListItem } from "./importItems";

const KINDS = {
  track: "gpxImport.kindTrack",
  route: "gpxImport.kindRoute",
  point: "gpxImport.kindPoint",
} as const;

interface Props {
  entry: GpxImportListItem;
  position: GroupedPosition;
  checked: boolean;
  /** Shown on the map. */
  focused: boolean;
  onFocus: () => void;
  onToggle: () => void;
}

/** Something of the file: a press shows it on the map, the box at its end chooses it. */
export function ImportRow({ entry, position, checked, focused, onFocus, onToggle }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const { item, kind, lengthM } = entry;
  const { bg, fg } = getIconColors(item.category, colors);
  const subtitle =
    lengthM === null ? t(KINDS[kind]) : `${t(KINDS[kind])} · ${units.distance(lengthM)}`;
  return (
    <GroupedListItem
      item={position}
      style={[
        styles.row,
        {
          backgroundColor: colors.surfaceContainer,
          borderColor: focused ? colors.primary : "transparent",
        },
      ]}
    >
      <PlatformPressable
        scrollCancel
        accessibilityLabel={listed([item.name, subtitle])}
        accessibilityState={{ selected: focused }}
        onPress={onFocus}
        style={styles.focusArea}
      >
        <View style={[styles.tile, { backgroundColor: bg }]}>
          <FaIcon name={getIconDef(item.category).faName} size={22} color={fg} solid />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {item.name}
          </Text>
          <Text numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
            {subtitle}
          </Text>
        </View>
      </PlatformPressable>
      <Pressable
        role="checkbox"
        aria-checked={checked}
        aria-label={item.name}
        unstable_pressDelay={100}
        onPress={() => {
          hapticCategoryPick();
          onToggle();
        }}
        style={styles.box}
      >
        <FaIcon
          name={checked ? "square-check" : "square"}
          size={22}
          color={checked ? colors.primary : colors.onSurfaceVariant}
          solid={checked}
        />
      </Pressable>
    </GroupedListItem>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    marginHorizontal: SETTINGS_GUTTER,
    marginBottom: GROUPED_ROW_GAP,
    borderWidth: SELECTED_ROW_BORDER_WIDTH,
  },
  focusArea: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    gap: ROW_TILE_GAP,
    padding: ROW_PADDING - SELECTED_ROW_BORDER_WIDTH,
  },
  tile: {
    width: ROW_TILE_SIZE,
    height: ROW_TILE_SIZE,
    borderRadius: ROW_TILE_SIZE / 4,
    alignItems: "center",
    justifyContent: "center",
  },
  texts: { flex: 1 },
  name: { fontFamily: Fonts.medium, fontSize: 16, lineHeight: 22 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  box: { justifyContent: "center", paddingHorizontal: ROW_PADDING },
});
