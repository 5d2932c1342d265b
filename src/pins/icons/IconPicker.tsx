/*
 * Shows the icons of one group as a grid of radio buttons, with the tabs for the groups below it.
 * The parent owns the selected icon, while the visible group is local state, so browsing the
 * groups doesn't change the selection. If the parent passes another category, the grid switches to
 * the group of that category. The number of columns follows the measured width of the grid.
 */
import { useState } from "react";
import { Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import {
  getIconColors,
  getIconDef,
  getVisibleIcons,
  type IconGroupId,
  type IconId,
} from "@/marks/icons";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { DashedRing } from "@/ui/progress/DashedRing";
import { GroupTabStrip } from "./GroupTabStrip";
import { gridColumns } from "./iconGrid";

const TILE_PX = 48;
const BORDER_PX = 3;
/** Assumed horizontal padding, until the grid has been measured. */
const MARGIN_PX = 48;

interface Props {
  selectedCategory: string | null;
  onSelect: (icon: IconId) => void;
  /** Draws a dashed ring around the selected icon. */
  temporary?: boolean;
}

export function IconPicker({ selectedCategory, onSelect, temporary = false }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { width: windowWidth } = useWindowDimensions();
  const [gridWidth, setGridWidth] = useState<number | null>(null);
  // Without a selection, the picker opens with the "general" group.
  const selectedGroup = selectedCategory ? getIconDef(selectedCategory).group : "general";
  const [group, setGroup] = useState<IconGroupId>(selectedGroup);
  // The category of the previous render, kept to notice when the parent passes a different one.
  const [lastCategory, setLastCategory] = useState(selectedCategory);
  // Setting state during rendering makes React render again before anything is shown, so the old
  // group doesn't flash up. The comparison ends this after one round; without it, rendering would
  // never settle.
  if (selectedCategory !== lastCategory) {
    // Shows the group of a category that was set from outside.
    setLastCategory(selectedCategory);
    // When the selection is cleared, the visible group stays as it is.
    if (selectedCategory) setGroup(selectedGroup);
  }
  // The first render has no measured width and estimates it: a window of 375 px gives 375 − 48 =
  // 327, which makes 4 columns of at least 72 px.
  const columns = gridColumns(gridWidth ?? windowWidth - MARGIN_PX);

  return (
    <View>
      <View
        role="radiogroup"
        onLayout={({ nativeEvent }) => {
          const { width } = nativeEvent.layout;
          // Ignores differences below one pixel, so that rounding in the layout doesn't cause
          // further renders.
          if (gridWidth === null || Math.abs(width - gridWidth) >= 1) setGridWidth(width);
        }}
        style={styles.grid}
      >
        {getVisibleIcons(group).map(([id, { faName }]) => {
          // A checked tile has either the solid border or, if the choice is temporary, the dashed
          // ring, never both.
          const checked = id === selectedCategory;
          const { bg, fg } = getIconColors(id, colors);
          return (
            <View key={id} style={[styles.cell, { width: `${100 / columns}%` }]}>
              <Pressable
                role="radio"
                aria-checked={checked}
                aria-label={t("a11y.iconPicker.tile", { name: t(`icons.labels.${id}`) })}
                onPress={() => {
                  hapticCategoryPick();
                  // Also called for the icon that is already selected, so the parent has to cope
                  // with a repeated choice.
                  onSelect(id);
                }}
                style={[
                  styles.tile,
                  {
                    backgroundColor: bg,
                    borderColor: colors.primary,
                    borderWidth: checked && !temporary ? BORDER_PX : 0,
                  },
                ]}
              >
                <FaIcon name={faName} size={20} color={fg} solid />
                {checked && temporary && (
                  <DashedRing
                    size={TILE_PX}
                    color={colors.primary}
                    strokeWidth={BORDER_PX}
                    dash={[5, 8]}
                  />
                )}
              </Pressable>
            </View>
          );
        })}
      </View>
      <GroupTabStrip group={group} onSelect={setGroup} />
    </View>
  );
}

/**
 * Only rows have a gap. The cells of a row take up 100% of the width together, so a gap between
 * columns would push the last one to the next row.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: "row", flexWrap: "wrap", rowGap: 12 },
  cell: { alignItems: "center" },
  tile: {
    width: TILE_PX,
    height: TILE_PX,
    borderRadius: TILE_PX / 2,
    alignItems: "center",
    justifyContent: "center",
  },
});
