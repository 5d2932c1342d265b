import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { hintProps } from "@/platform/spokenHint";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/FaIcon";
import { GroupColorDot } from "../groups/GroupColorDot";
import { resolveGroupColor } from "../groups/groupColors";
import { FoldGlyph } from "./FoldGlyph";
import { useList } from "./ListContext";
import { FAVORITES_GROUP_ID, type GroupHeaderItem } from "./listItems";
import { ROW_INSET, SMALL_TEXT } from "./metrics";
import { Text } from "@/ui/Text";
import { Pressable } from "react-native";

const GLYPH_PX = 14;

interface Props {
  header: GroupHeaderItem;
  onToggle?: (groupId: string, collapsed: boolean) => void;
}

/** Names a section and folds it; the pins without a group are always shown. */
export function GroupHeader({ header, onToggle }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { rowScale, textScale, headerHeight } = useList().metrics;
  const { groupId, group, count, collapsed } = header;
  const name =
    group?.name ?? t(groupId === FAVORITES_GROUP_ID ? "groups.favorites" : "groups.ungrouped");
  const label = t("a11y.groups.header", { name, count });
  const size = GLYPH_PX * rowScale;

  const content = (
    <>
      {group ? (
        <GroupColorDot color={group.color} size={size} />
      ) : groupId === FAVORITES_GROUP_ID ? (
        <FaIcon name="heart" size={size} color={resolveGroupColor("pellmoraRed", colors)!} solid />
      ) : (
        <FaIcon name="layer-group" size={size} color={colors.onSurfaceVariant} />
      )}
      <Text
        numberOfLines={1}
        style={[
          styles.name,
          {
            color: colors.onSurfaceVariant,
            fontSize: SMALL_TEXT.fontSize * textScale,
            lineHeight: SMALL_TEXT.lineHeight * textScale,
          },
        ]}
      >
        {name} · {count}
      </Text>
    </>
  );
  const frame = [styles.header, { height: headerHeight }];
  if (groupId === null) {
    return (
      <View accessible role="heading" aria-label={label} style={frame}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-expanded={!collapsed}
      aria-label={label}
      {...hintProps(t("a11y.groups.headerHint"))}
      onPress={() => {
        hapticTabSwitch();
        onToggle?.(groupId, !collapsed);
      }}
      style={({ pressed }) => [...frame, pressed && styles.pressed]}
    >
      {content}
      <FoldGlyph folded={collapsed} size={18 * rowScale} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: ROW_INSET + 12,
    outlineOffset: -2,
  },
  name: { flexShrink: 1, fontFamily: Fonts.semiBold },
  pressed: { opacity: 0.6 },
});
