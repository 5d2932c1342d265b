import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { resolveGroupColor } from "@/marks/groupColors";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useGroupedCornerStyle } from "@/ui/list/GroupedList";
import type { GroupedRowItem } from "@/ui/list/groupedRows";
import type { SwipePhase } from "./swipe";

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

export interface SwipeLayerMetrics {
  /** Space between the layer and the row's sides. */
  insetHorizontal: number;
  /** Gap below the row. */
  insetBottom: number;
  /** Space between the layer's edge and the icon's slot. */
  padding: number;
  /** Width in which the icon is centred. */
  slotSize: number;
  iconSize: number;
}

interface Props extends SwipeLayerMetrics {
  grouped: GroupedRowItem;
  phase: ShownPhase;
  isFavorite: boolean;
}

/** The layer behind a swiped row, with the action's glyph. */
export function SwipeLayer(props: Props) {
  const colors = useM3Colors();
  const { grouped, phase, isFavorite, insetHorizontal, padding } = props;
  const corners = useGroupedCornerStyle(grouped);
  const { layer, icon } = look(phase, colors);
  const deletes = phase === "delete" || phase === "deleteArmed";
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.layer,
        {
          backgroundColor: layer,
          start: insetHorizontal,
          end: insetHorizontal,
          // Slightly smaller than the row, so that its edge never shows.
          bottom: props.insetBottom + StyleSheet.hairlineWidth,
          paddingHorizontal: padding,
          alignItems: deletes ? "flex-end" : "flex-start",
        },
        corners,
      ]}
    >
      <View style={[styles.slot, { width: props.slotSize }]}>
        <FaIcon
          name={deletes ? "trash-can" : isFavorite ? "heart-crack" : "heart"}
          size={props.iconSize}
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
    top: StyleSheet.hairlineWidth,
    justifyContent: "center",
    overflow: "hidden",
    pointerEvents: "none",
  },
  slot: { alignItems: "center" },
});
