/*
 * Lists the trashed pins, the next to be deleted first, and lets the user restore one, delete one
 * for good or empty the trash. Pressing a row opens the action sheet, and its choice runs once the
 * sheet has closed. Restoring changes the store at once, while a purge only sets `purging`, which
 * opens a confirmation in PurgeDialogs. The button below the list takes the same way with "all".
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { PinList } from "@/pins/list/PinList";
import { trashCaption } from "@/pins/sheet/captions";
import { PinActionSheet } from "@/pins/sheet/PinActionSheet";
import type { TrashedPinAction } from "@/pins/sheet/sheetActions";
import { TRASH_RETENTION_MS, useAppStore } from "@/store/appStore";
import type { TrashedPin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { SubScreen } from "@/ui/layout/SubScreen";
import { useColumn } from "@/ui/layout/useColumn";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useItemSheet } from "@/ui/sheet/useItemSheet";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useClock";
import { PurgeDialogs } from "./PurgeDialogs";

/** Sorted by remaining time. Pins from old releases have no deletion time and come last. */
function byRemainingTime(pins: readonly TrashedPin[]): TrashedPin[] {
  // The copy is needed because sort works in place and would reorder the store's array. Retention
  // is equal for all pins, so the earliest deletion has the least time left. Two pins without a
  // time give Infinity - Infinity, which is NaN, and `|| 0` turns that into a tie that keeps their
  // order.
  return [...pins].sort((a, b) => (a.deletedAt ?? Infinity) - (b.deletedAt ?? Infinity) || 0);
}

/**
 * Converts milliseconds to whole days for the description: 2,592,000,000 / 86,400,000 gives 30.
 */
const RETENTION_DAYS = Math.round(TRASH_RETENTION_MS / 86_400_000);

/** Screen of the trash. */
export function TrashScreen() {
  const t = useT();
  const colors = useM3Colors();
  const column = useColumn();
  const userLocation = useDisplayedLocation();
  const trashedPins = useAppStore((state) => state.trashedPins);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const sheet = useItemSheet<TrashedPin, TrashedPinAction>();
  // The time is used only for the caption in the sheet, so the clock is tied to the sheet's
  // visibility.
  const now = useMinuteClock(sheet.visible);
  // Holds the pin itself, so the dialog doesn't depend on the sheet, which has closed by then.
  const [purging, setPurging] = useState<TrashedPin | "all" | null>(null);

  function runChosenAction() {
    // Collected first, so a cancelled sheet is ended as well. The lines below rely on sheet.item
    // still being this render's pin after end().
    const action = sheet.end();
    if (!sheet.item || !action) return;
    // Restoring needs no confirmation, since the pin isn't lost.
    if (action === "restore") useAppStore.getState().restorePin(sheet.item.id);
    else setPurging(sheet.item);
  }

  return (
    <SubScreen title={t("groups.trash")} scrollY={scrollY}>
      <Text style={[column, styles.description, { color: colors.onSurfaceVariant }]}>
        {t("groups.trashDescription", { count: RETENTION_DAYS })}
      </Text>
      <PinList
        pins={byRemainingTime(trashedPins)}
        userLocation={userLocation}
        selectedPinId={sheet.item?.id}
        trashed
        trashRetentionMs={TRASH_RETENTION_MS}
        contentPaddingBottom={120}
        onPinPress={sheet.open}
        onPinLongPress={sheet.open}
        onScroll={onScroll}
        footer={
          <View style={styles.footer}>
            <OutlinedButton
              label={t("groups.emptyTrash")}
              height={48}
              onPress={() => setPurging("all")}
            />
          </View>
        }
      />
      <PinActionSheet
        trashed
        pin={sheet.item}
        trashedCaption={sheet.item && trashCaption(sheet.item, now, t)}
        visible={sheet.visible}
        onSelect={sheet.choose}
        onCancel={sheet.cancel}
        onClose={runChosenAction}
      />
      <PurgeDialogs purging={purging} onDone={() => setPurging(null)} />
    </SubScreen>
  );
}

const styles = StyleSheet.create({
  description: {
    paddingHorizontal: SETTINGS_GUTTER,
    paddingBottom: 8,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  footer: { marginTop: 24, marginHorizontal: 16 },
});
