import { StyleSheet, View } from "react-native";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { resolveGroupColor } from "@/marks/groupColors";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

const MARK_SIZE = 13;
const DOT_SIZE = 8;

interface Props {
  name: string;
  /** None for the pins of no group. */
  color: string | undefined;
  isFavorite: boolean;
}

/** Where a pin belongs. */
export function GroupLine({ name, color, isFavorite }: Props) {
  const colors = useM3Colors();
  return (
    <View style={styles.line}>
      <View style={styles.mark}>
        {isFavorite ? (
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
