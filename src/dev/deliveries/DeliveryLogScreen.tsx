import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import {
  clearDeliveryLog,
  type DeliveryLogEntry,
  loadDeliveryLog,
} from "@/location/background/deliveryLog";
import {
  countProcesses,
  deliveryReport,
  formatBatteryDrain,
  processesText,
} from "@/location/background/deliveryReport";
import { copyText } from "@/platform/clipboard";
import { hasShareSheet, shareText } from "@/platform/share";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SubScreen } from "@/ui/layout/SubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { EntryRow } from "./EntryRow";

const BAR_HEIGHT = 52;

function summary(entries: readonly DeliveryLogEntry[] | null): string {
  if (!entries) return "Loading…";
  if (entries.length === 0) return "Empty — the location service hasn't run yet";
  const count = `${entries.length} entr${entries.length === 1 ? "y" : "ies"}`;
  const processes = processesText(countProcesses(entries));
  return `${count} across ${processes} · same epoch across a gap = we were never killed`;
}

/** How positions reached the app while no screen was shown; for developers, in English. */
export function DeliveryLogScreen() {
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  const [entries, setEntries] = useState<DeliveryLogEntry[] | null>(null);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [copied, confirmCopy] = useCopied();
  useEffect(() => {
    void loadDeliveryLog().then(setEntries);
  }, []);

  const report = () => deliveryReport(entries ?? []);
  async function copy() {
    if (await copyText(report())) confirmCopy();
  }
  async function clear() {
    await clearDeliveryLog();
    setEntries([]);
  }
  return (
    <SubScreen title="Delivery log" scrollY={scrollY}>
      <Animated.FlatList
        onScroll={onScroll}
        scrollEventThrottle={16}
        data={entries ?? []}
        keyExtractor={({ at, epoch }, index) => `${epoch} ${at} ${index}`}
        renderItem={({ item, index }) => <EntryRow entry={item} older={entries?.[index + 1]} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + BAR_HEIGHT + 48 }]}
        ListHeaderComponent={
          <View style={styles.head}>
            <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
              {summary(entries)}
            </Text>
            {entries !== null && entries.length > 0 && (
              <Text style={[styles.text, { color: colors.primary }]}>
                {formatBatteryDrain(entries)}
              </Text>
            )}
          </View>
        }
        ListEmptyComponent={
          entries ? (
            <Text style={[styles.text, styles.empty, { color: colors.onSurfaceVariant }]}>
              Nothing logged yet. Start a rally or a trail and entries appear here.
            </Text>
          ) : undefined
        }
      />
      <View style={[styles.bar, { bottom: bottom + 16 }]}>
        <Button
          variant="secondary"
          icon={copied ? "check" : "clipboard"}
          title={copied ? "Copied" : "Copy"}
          onPress={() => void copy()}
        />
        {hasShareSheet() && (
          <Button
            variant="secondary"
            icon="share-nodes"
            title="Share"
            onPress={() => void shareText(report())}
          />
        )}
        <PlatformPressable
          accessibilityLabel="Clear log"
          onPress={() => void clear()}
          style={[styles.clear, { borderColor: colors.error, backgroundColor: colors.surface }]}
        >
          <FaIcon name="trash" size={18} color={colors.error} solid />
        </PlatformPressable>
      </View>
    </SubScreen>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: SETTINGS_GUTTER },
  head: { gap: 4, paddingBottom: 8 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  empty: { textAlign: "center", paddingVertical: 32 },
  bar: {
    position: "absolute",
    start: SETTINGS_GUTTER,
    end: SETTINGS_GUTTER,
    flexDirection: "row",
    justifyContent: "center",
    alignItems: "center",
    gap: 8,
    pointerEvents: "box-none",
  },
  clear: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1,
    alignItems: "center",
    justifyContent: "center",
  },
});
