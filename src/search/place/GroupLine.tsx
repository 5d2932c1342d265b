/*
 * Draws a small mark and a group's name on one line. The mark is a heart for a favourite, else a
 * dot in the group's colour, else a layer icon, so the heart of a favourite hides its group's
 * colour.
 */
import { StyleSheet, View } from "react-native";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { resolveGroupColor } from "@/marks/groupColors";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * Also the width of the box around the mark. The smaller dot is centred in it, so names start at
 * the same place beside each kind of mark.
 */
const MARK_SIZE = 13;
const DOT_SIZE = 8;

/** The group of a pin, as its row shows it. */
export interface RowGroup {
  name: string;
  /** Absent for ungrouped pins. */
  color?: string | undefined;
  favorite: boolean;
}

/**
 * An empty `color` counts as none and gives the layer icon, like an absent one.
 */
export function GroupLine({ name, color, favorite }: RowGroup) {
  const colors = useM3Colors();
  return (
    <View style={styles.line}>
      <View style={styles.mark}>
        {favorite ? (
          <FaIcon
            name="heart"
            size={MARK_SIZE}
            color={resolveGroupColor("pellmoraRed", colors)}
            solid
          />
        ) : color ? (
          <GroupColorDot color={color} size={DOT_SIZE} />
        ) : (
          <FaIcon name="layer-group" size={MARK_SIZE} color={colors.onSurfaceVariant} />
        )}
      </View>
      <Text numberOfLines={1} style={[styles.name, { color: colors.onSurfaceVariant }]}>
        {name}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", gap: 4 },
  mark: { width: MARK_SIZE, alignItems: "center" },
  name: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 13 },
});
