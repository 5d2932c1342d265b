/*
 * Draws one row of the import list with two separate press targets: the wide area with icon and
 * texts focuses the item, and the checkbox at the end toggles its selection. The row keeps no
 * state; the parent passes in both flags and changes them in the callbacks, so an item can be
 * focused without being selected and the other way round.
 */
import { Pressable, StyleSheet, View } from "react-native";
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
import type { GpxImportListItem } from "./importItems";

interface Props {
  item: GpxImportListItem;
  /**
   * Place of the row within the grouped list, worked out by the parent from index and length.
   */
  position: GroupedPosition;
  checked: boolean;
  /** Shown on the map. */
  focused: boolean;
  subtitle: string;
  onFocus: () => void;
  onToggle: () => void;
}

/** An item of the file. A press shows it on the map; its checkbox selects it for the import. */
export function ImportRow(props: Props) {
  const { item, position, checked, focused, subtitle, onFocus, onToggle } = props;
  // The outer item is the list entry with its key and kind; the inner one is what gets imported.
  const { name, category } = item.item;
  const colors = useM3Colors();
  const { bg, fg } = getIconColors(category, colors);
  // The two press targets are siblings, not nested, so a press on the checkbox doesn't also move
  // the focus, and screen readers reach each with its own label and state.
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
        accessibilityLabel={listed([name, subtitle])}
        accessibilityState={{ selected: focused }}
        onPress={onFocus}
        style={styles.focusArea}
      >
        <View style={[styles.tile, { backgroundColor: bg }]}>
          <FaIcon name={getIconDef(category).faName} size={22} color={fg} solid />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
            {subtitle}
          </Text>
        </View>
      </PlatformPressable>
      <Pressable
        role="checkbox"
        aria-checked={checked}
        aria-label={name}
        unstable_pressDelay={100}
        onPress={() => {
          // The haptic belongs to this press. The parent's toggle gives none, so adding one there
          // would make it fire twice.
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

/**
 * The border is present in every row and merely transparent without focus, so focusing a row
 * doesn't shift its content. The padding of the focus area is reduced by the border's width, which
 * keeps the content exactly ROW_PADDING away from the row's outer edge.
 */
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
