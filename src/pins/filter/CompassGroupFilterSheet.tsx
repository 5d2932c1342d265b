/*
 * Lists the groups, and the rally if there is one, as switch rows above the distance slider. The
 * hidden keys in the store are the shared state: a row is shown while its key is absent from them,
 * and a tap on it toggles that key. Rows come from filterRows, which counts the pins per group,
 * whereas the rally row is built here because it counts people and has a key of its own.
 */
import { StyleSheet, View } from "react-native";
import { useLanguage, useT } from "@/i18n";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { useRallyDialMembers } from "@/rally/members/useRallyDialMembers";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { linkColor } from "@/theme/linkColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { CompassPinRangeSlider } from "./CompassPinRangeSlider";
import { filterRows } from "./filterRows";
import { GroupToggleRow } from "./GroupToggleRow";
import { RALLY_COMPASS_KEY } from "./pinFilter";

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Filter for compass and map: visible groups and maximum distance. */
export function CompassGroupFilterSheet({ visible, onClose }: Props) {
  const t = useT();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      accessibilityLabel={t("compassPins.groupFilterTitle")}
    >
      <Filters />
    </BottomSheet>
  );
}

/**
 * Show all appears when at least one listed row is hidden. A hidden rally key counts only while a
 * rally is active, since otherwise it has no row.
 */
function Filters() {
  const t = useT();
  const colors = useM3Colors();
  const language = useLanguage();
  const pins = useAppStore((state) => state.pins);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  const toggle = useAppStore((state) => state.toggleCompassGroupHidden);
  // Computed in each render from the four values above, so a toggle shows up in the rows as soon
  // as the store changes.
  const rows = filterRows(pins, groups, hiddenKeys, language);
  const hasRally = useAppStore((state) => state.activeRally !== null);
  // A hook can't be called conditionally, so it runs without a rally too; the number is used only
  // in the rally row.
  const people = useRallyDialMembers({ enabled: true }).length;
  const isRallyShown = !hiddenKeys.includes(RALLY_COMPASS_KEY);
  // Shifts the group rows by one when the rally row stands first. With a rally and three rows the
  // total is 4: the rally takes position 0 and the rows take 1 to 3. Without a rally they take 0
  // to 2 of 3.
  const before = hasRally ? 1 : 0;
  // The total must include the rally row, as the position depends on both the index and the number
  // of rows in the block.
  const positionAt = (index: number) => groupedPositionAt(index, before + rows.length);
  return (
    <View style={styles.content}>
      <View style={styles.header}>
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {t("compassPins.groupFilterTitle")}
        </Text>
        {(rows.some(({ shown }) => !shown) || (hasRally && !isRallyShown)) && <ShowAll />}
      </View>
      <View style={styles.rows}>
        {hasRally && (
          <GroupToggleRow
            name={t("compassPins.rallyGroup")}
            count={people}
            countLabel={t("compassPins.rallyMemberCount", { count: people })}
            shown={isRallyShown}
            position={positionAt(0)}
            leading={<FaIcon name="users" size={18} color={colors.primary} solid />}
            onToggle={() => toggle(RALLY_COMPASS_KEY)}
          />
        )}
        {rows.map(({ key, group, count, shown }, index) => (
          <GroupToggleRow
            key={key}
            name={group?.name ?? t("groups.ungrouped")}
            count={count}
            shown={shown}
            position={positionAt(before + index)}
            leading={
              group ? (
                <GroupColorDot color={group.color} size={18} />
              ) : (
                <FaIcon name="location-dot" size={18} color={colors.onSurfaceVariant} solid />
              )
            }
            onToggle={() => toggle(key)}
          />
        ))}
      </View>
      <CompassPinRangeSlider />
    </View>
  );
}

/**
 * Reads the action from the store at the press, so the button needs no subscription.
 */
function ShowAll() {
  const t = useT();
  const colors = useM3Colors();
  const label = t("compassPins.groupFilterShowAll");
  return (
    <PlatformPressable
      accessibilityLabel={label}
      hitSlop={8}
      haptic={hapticActionLink}
      onPress={() => useAppStore.getState().showAllCompassGroups()}
      style={styles.showAll}
    >
      <Text style={[styles.showAllText, { color: linkColor(colors) }]}>{label}</Text>
    </PlatformPressable>
  );
}

/**
 * The negative end margin of showAll cancels its horizontal padding, so its text ends flush with
 * the header while the touch area reaches beyond. Its height of 18 + 2 × 8 = 34 stays below the
 * header's minimum of 36, so the rows don't jump when it appears or goes, at normal text size.
 */
const styles = StyleSheet.create({
  content: { gap: 20 },
  header: { minHeight: 36, flexDirection: "row", alignItems: "center", gap: 12 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  showAll: { paddingHorizontal: 12, paddingVertical: 8, borderRadius: 18, marginEnd: -12 },
  showAllText: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 18 },
  rows: { gap: GROUPED_ROW_GAP },
});
