/*
 * Draws the header of a list section with a marker, the name and the number of entries. It is a
 * button if the section can be collapsed, and a plain heading otherwise. The component keeps no
 * state of its own: the header item says whether the section is collapsed, and a press passes the
 * opposite to onToggle. Sizes come from the metrics of the surrounding list, so the header scales
 * along with it.
 */
import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { resolveGroupColor } from "@/marks/groupColors";
import { ignoreSecondTap, isSecondTap } from "@/platform/doubleTap";
import { hintProps } from "@/platform/spokenHint";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { FoldGlyph } from "./FoldGlyph";
import { useList } from "./ListContext";
import type { GroupHeaderItem } from "./listItems";
import { ROW_INSET, scaledText, SMALL_TEXT } from "./metrics";

const GLYPH_PX = 14;

interface Props {
  header: GroupHeaderItem;
  /**
   * Gets the state the section should change to, not the current one. Without this function, the
   * header can't be pressed.
   */
  onToggle?: (groupId: string, collapsed: boolean) => void;
}

/** Header of a section; collapses it on a press. */
export function GroupHeader({ header, onToggle }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { rowScale, textScale, headerHeight } = useList().metrics;
  const { groupId, name, color, glyph, count, collapsed } = header;
  // Read out in place of the separate texts for the name, the dot and the count.
  const label = t("a11y.groups.header", { name, count });
  const size = GLYPH_PX * rowScale;
  const text = {
    color: colors.onSurfaceVariant,
    fontFamily: Fonts.semiBold,
    ...scaledText(SMALL_TEXT, textScale),
  };

  // Shared by the heading and the button, so both look the same apart from the fold glyph. A group
  // color takes precedence over a glyph, and a section with neither gets the general icon.
  const content = (
    <>
      {color !== null ? (
        <GroupColorDot color={color} size={size} />
      ) : glyph ? (
        <FaIcon name={glyph} size={size} color={resolveGroupColor("pellmoraRed", colors)} solid />
      ) : (
        <FaIcon name="layer-group" size={size} color={colors.onSurfaceVariant} />
      )}
      {/* A text of its own, so that a long or right-to-left name doesn't displace the count. */}
      <View style={styles.title}>
        <Text numberOfLines={1} style={[styles.name, text]}>
          {name}
        </Text>
        <Text style={text}>·</Text>
        <Text style={[styles.count, text]}>{count}</Text>
      </View>
    </>
  );
  const frame = [styles.header, { height: headerHeight }];
  // A section without an id has nothing to pass to onToggle, so it stays a heading even if the
  // function is given. The check also narrows groupId to a string for the press handler below.
  if (groupId === null || !onToggle) {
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
      onPress={(event) => {
        // Without this check, a double tap would collapse the section and expand it again at once.
        // It comes first, so that a second tap doesn't trigger the haptic either.
        if (isSecondTap(event)) return;
        ignoreSecondTap();
        hapticTabSwitch();
        onToggle(groupId, !collapsed);
      }}
      style={({ pressed }) => [...frame, pressed && styles.pressed]}
    >
      {content}
      {/* The wrapper keeps browsers from shrinking the SVG beside a long name. */}
      <View>
        <FoldGlyph folded={collapsed} size={18 * rowScale} color={colors.onSurfaceVariant} />
      </View>
    </Pressable>
  );
}

/**
 * Only the name gives way when space is short, so the count stays readable beside a long one. The
 * negative outline offset draws the focus outline inside the header, where neighboring rows can't
 * cover it.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: ROW_INSET + 12,
    outlineOffset: -2,
  },
  title: { flexShrink: 1, flexDirection: "row", gap: 4 },
  name: { flexShrink: 1 },
  count: { flexShrink: 0 },
  pressed: { opacity: 0.6 },
});
