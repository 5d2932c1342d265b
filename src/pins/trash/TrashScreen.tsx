import { useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { TRASH_RETENTION_MS, useAppStore } from "@/store/appStore";
import type { TrashedPin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/OutlinedButton";
import { useScrollEdgeFade } from "@/ui/ScrollEdgeFade";
import { SETTINGS_GUTTER } from "@/ui/settingsMetrics";
import { SubScreen } from "@/ui/SubScreen";
import { Text } from "@/ui/Text";
import { useUnitSystem } from "@/ui/useUnitSystem";
import { PinList } from "../list/PinList";
import { TrashedPinSheet } from "../sheet/PinActionSheet";
import type { TrashedPinAction } from "../sheet/sheetActions";
import { byRemainingTime } from "./byRemainingTime";
import { PurgeDialogs } from "./PurgeDialogs";

const RETENTION_DAYS = Math.round(TRASH_RETENTION_MS / 86_400_000);

/** The deleted pins, those that go first at the top. */
export function TrashScreen() {
  const t = useT();
  const colors = useM3Colors();
  const unitSystem = useUnitSystem();
  const userLocation = useDisplayedLocation();
  const trashedPins = useAppStore((state) => state.trashedPins);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [sheetPin, setSheetPin] = useState<TrashedPin | null>(null);
  const [sheetVisible, setSheetVisible] = useState(false);
  const [purging, setPurging] = useState<TrashedPin | "all" | null>(null);
  const chosen = useRef<TrashedPinAction | null>(null);

  function open(pin: TrashedPin) {
    chosen.current = null;
    setSheetPin(pin);
    setSheetVisible(true);
  }

  function choose(action: TrashedPinAction | null) {
    chosen.current = action;
    setSheetVisible(false);
  }

  function carryOut() {
    const action = chosen.current;
    chosen.current = null;
    setSheetVisible(false);
    setSheetPin(null);
    if (!sheetPin || !action) return;
    if (action === "restore") useAppStore.getState().restorePin(sheetPin.id);
    else setPurging(sheetPin);
  }

  return (
    <SubScreen title={t("groups.trash")} scrollY={scrollY}>
      <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
        {t("groups.trashDescription", { count: RETENTION_DAYS })}
      </Text>
      <PinList
        pins={byRemainingTime(trashedPins)}
        userLocation={userLocation}
        unitSystem={unitSystem}
        selectedPinId={sheetPin?.id}
        trashRetentionMs={TRASH_RETENTION_MS}
        contentPaddingBottom={120}
        onPinPress={open}
        onPinLongPress={open}
        onScroll={onScroll}
        emptyState={{
          icon: "trash-can",
          title: t("groups.trashEmptyTitle"),
          subtitle: t("groups.trashEmptySubtitle"),
        }}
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
      <TrashedPinSheet
        pin={sheetPin}
        visible={sheetVisible}
        onSelect={choose}
        onCancel={() => choose(null)}
        onClose={carryOut}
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
