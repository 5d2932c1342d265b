import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import type { M3Colors } from "@/theme/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useGroupedCornerStyle } from "@/ui/list/GroupedList";
import { GROUPED_ROW_GAP, type GroupedRowItem } from "@/ui/list/groupedRows";
import { resolveGroupColor } from "@/marks/groupColors";
import { useList } from "./ListContext";
import { ROW_PADDING, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import { ROW_INSET } from "./metrics";
import type { SwipePhase } from "./swipe";

const ICON_PX = 20;

type ShownPhase = Exclude<SwipePhase, "hidden">;

/** Colours before and after the commit distance. */
function look(phase: ShownPhase, colors: M3Colors): { layer: string; icon: string } {
  switch (phase) {
    case "deleteArmed":
      return {
        layer: resolveGroupColor("pellmoraRed", colors),
        icon: colors.nightMode ? colors.onPrimary : "#FFFFFF",
      };
    case "favoriteArmed":
      return { layer: colors.tertiary, icon: colors.onTertiary };
    default:
      return { layer: colors.secondaryContainer, icon: colors.onSecondaryContainer };
  }
}

interface Props {
  item: GroupedRowItem;
  phase: ShownPhase;
  isFavorite: boolean;
}

/** The layer behind a swiped row, with the action's glyph. */
export function SwipeLayer({ item, phase, isFavorite }: Props) {
  const colors = useM3Colors();
  const { rowScale } = useList().metrics;
  const corners = useGroupedCornerStyle(item);
  const { layer, icon } = look(phase, colors);
  const deletes = phase === "delete" || phase === "deleteArmed";
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.layer,
        {
          backgroundColor: layer,
          paddingHorizontal: ROW_PADDING * rowScale,
          alignItems: deletes ? "flex-end" : "flex-start",
        },
        corners,
      ]}
    >
      <View style={[styles.slot, { width: ROW_TILE_SIZE * rowScale }]}>
        <FaIcon
          name={deletes ? "trash-can" : isFavorite ? "heart-crack" : "heart"}
          size={ICON_PX * rowScale}
          color={icon}
          solid
        />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: "absolute",
    // Slightly smaller than the row, so that its edge never shows.
    top: StyleSheet.hairlineWidth,
    bottom: GROUPED_ROW_GAP + StyleSheet.hairlineWidth,
    start: ROW_INSET,
    end: ROW_INSET,
    justifyContent: "center",
    overflow: "hidden",
    pointerEvents: "none",
  },
  slot: { alignItems: "center" },
});
