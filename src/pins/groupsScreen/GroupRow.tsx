/*
 * Shows a group as a card whose head opens and closes an editor below it. The caller decides
 * whether the row is expanded and what deleting does; saving goes from the editor straight to the
 * store, and the changed group comes back as a prop.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { GroupColorDot } from "@/marks/GroupColorDot";
import type { PinGroup } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { type GroupedPosition, groupedRowRadii } from "@/ui/list/groupedRows";
import { Text } from "@/ui/text/Text";
import { GroupEditor } from "./GroupEditor";

interface Props {
  group: PinGroup;
  pinCount: number;
  /**
   * Place within the list, from which groupedRowRadii derives the rounded corners.
   */
  position: GroupedPosition;
  expanded: boolean;
  /**
   * Must flip the expanded state: the head calls it to open and to close, and the editor calls it
   * after saving to close itself.
   */
  onToggle: () => void;
  /**
   * Called by the editor's delete button; the row itself removes nothing.
   */
  onDelete: () => void;
}

/** A group with its pin count; expands to an editor. */
export function GroupRow({ group, pinCount, position, expanded, onToggle, onDelete }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // These are the saved values, so the head doesn't follow what is being typed in the editor until
  // it is saved. The editor is mounted only while expanded and thus starts from the saved values
  // at each opening.
  const { name, color } = group;
  return (
    <View
      style={[
        styles.row,
        groupedRowRadii(position),
        { backgroundColor: expanded ? colors.surfaceContainerHigh : colors.surfaceContainer },
      ]}
    >
      <PlatformPressable
        scrollCancel
        accessibilityLabel={t("a11y.groups.header", { name, count: pinCount })}
        accessibilityHint={t("a11y.groups.editHint")}
        accessibilityState={{ expanded }}
        haptic={hapticActionLink}
        onPress={onToggle}
        style={styles.head}
      >
        <GroupColorDot color={color} size={16} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          <Text style={[styles.count, { color: colors.onSurfaceVariant }]}>
            {t("groups.pinCount", { count: pinCount })}
          </Text>
        </View>
        <FaIcon
          name={expanded ? "chevron-up" : "pen"}
          size={expanded ? 14 : 15}
          color={colors.onSurfaceVariant}
          solid
        />
      </PlatformPressable>
      {expanded && (
        <>
          <View style={[styles.divider, { backgroundColor: colors.outline }]} />
          <GroupEditor group={group} onDone={onToggle} onDelete={onDelete} />
        </>
      )}
    </View>
  );
}

/**
 * The row hides its overflow so that the head's press feedback and the editor keep within the
 * rounded corners.
 */
const styles = StyleSheet.create({
  row: { overflow: "hidden" },
  head: {
    minHeight: 64,
    flexDirection: "row",
    alignItems: "center",
    gap: 14,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  texts: { flex: 1 },
  name: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  count: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  divider: { height: 1, opacity: 0.2 },
});
