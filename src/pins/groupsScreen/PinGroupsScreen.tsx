/*
 * Lists the pin groups in sorted order, each with its number of pins, and lets one row at a time
 * be expanded. Groups and pins come from the app store, so a change there renders the screen again
 * with fresh counts and order. Deleting takes two steps: a row only puts its group into local
 * state, which opens the dialog, and the dialog's delete button then calls the store.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useLanguage, useT } from "@/i18n";
import { sortGroups } from "@/marks/sortGroups";
import { EmptyList } from "@/pins/list/EmptyList";
import { KeyboardScrollView, KeyboardTracking } from "@/platform/keyboard";
import { useAppStore } from "@/store/appStore";
import type { Pin, PinGroup } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { SubScreen } from "@/ui/layout/SubScreen";
import { useColumn } from "@/ui/layout/useColumn";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { GroupRow } from "./GroupRow";

/**
 * Counts in one pass, so that each row needs a lookup and not a scan of all pins. Groups without
 * pins get no entry, which is why the rows fall back to 0. Two pins in group "a" and one without a
 * group give a map with the single entry "a" and the count 2.
 */
function countByGroup(pins: readonly Pin[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { groupId } of pins) {
    // Pins whose groupId is missing or empty belong to no row and are skipped.
    if (groupId) counts.set(groupId, (counts.get(groupId) ?? 0) + 1);
  }
  return counts;
}

/** Screen for renaming, recolouring and deleting groups. */
export function PinGroupsScreen() {
  const t = useT();
  const language = useLanguage();
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  const column = useColumn();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const groups = useAppStore((state) => state.groups);
  const counts = countByGroup(useAppStore((state) => state.pins));
  // Holds the id and not the group, so that the row stays expanded if the store replaces the group
  // object. As there is one value for all rows, expanding one collapses another.
  const [expandedId, setExpandedId] = useState<string | null>(null);
  // The group as it was when its delete button was tapped. Not being null is what keeps the dialog
  // open.
  const [deleting, setDeleting] = useState<PinGroup | null>(null);
  const sorted = sortGroups(groups, language);

  return (
    <KeyboardTracking>
      <SubScreen title={t("groups.manageTitle")} scrollY={scrollY}>
        <KeyboardScrollView
          bottomOffset={16}
          keyboardShouldPersistTaps="handled"
          onScroll={onScroll}
          scrollEventThrottle={16}
          contentContainerStyle={[
            column,
            styles.content,
            // Padding would move the empty state off the centre.
            sorted.length > 0 && { paddingBottom: 120 + bottom },
          ]}
        >
          <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
            {t("groups.manageDescription")}
          </Text>
          {sorted.length === 0 && <EmptyList icon="layer-group" title={t("groups.manageEmpty")} />}
          <View style={styles.rows}>
            {sorted.map((group, index) => (
              <GroupRow
                key={group.id}
                group={group}
                pinCount={counts.get(group.id) ?? 0}
                position={groupedPositionAt(index, sorted.length)}
                expanded={group.id === expandedId}
                onToggle={() => setExpandedId(group.id === expandedId ? null : group.id)}
                onDelete={() => setDeleting(group)}
              />
            ))}
          </View>
        </KeyboardScrollView>
        <DialogWindow
          visible={deleting !== null}
          onDismiss={() => setDeleting(null)}
          icon="trash-can"
          textAlign="left"
          title={t("groups.deleteConfirmTitle")}
          message={t("groups.deleteConfirmMessage", { name: deleting?.name })}
          actions={[
            { label: t("common.cancel"), onPress: () => setDeleting(null) },
            {
              label: t("common.delete"),
              // The id must be read before the state is cleared. Clearing it also closes the
              // dialog.
              onPress() {
                if (deleting) useAppStore.getState().deleteGroup(deleting.id);
                setDeleting(null);
              },
            },
          ]}
        />
      </SubScreen>
    </KeyboardTracking>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: 20 },
  description: {
    paddingHorizontal: SETTINGS_GUTTER,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  rows: { gap: GROUPED_ROW_GAP, paddingHorizontal: SETTINGS_GUTTER },
});
