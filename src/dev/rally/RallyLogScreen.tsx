import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { copyText } from "@/platform/clipboard";
import { shareText } from "@/platform/share";
import {
  clearRallyPublishLog,
  loadRallyPublishLog,
  type RallyPublishLogEntry,
} from "@/rally/sharing/publishLog";
import { publishLogText, type RallyLogRow, toLogRows } from "@/rally/sharing/publishLogText";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SubScreen } from "@/ui/layout/SubScreen";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { LogRow } from "./LogRow";
import { flagOverS, summaryOf } from "./summary";

/** Every attempt to share the user's own position with a rally; for developers, in English. */
export function RallyLogScreen() {
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [entries, setEntries] = useState<readonly RallyPublishLogEntry[] | null>(null);
  const [copied, confirmCopy] = useCopied();
  const mode = useAppStore((state) => state.rallyUpdateMode);
  const baselineMs = useAppStore((state) => state.devRallyNormalIntervalMs);
  useEffect(() => void loadRallyPublishLog().then(setEntries), []);

  const overS = flagOverS(resolveRallyProfile(mode, baselineMs).intervalMs);
  const rows = toLogRows(entries ?? []);
  const report = () => publishLogText(entries ?? []);
  async function copy() {
    if (await copyText(report())) confirmCopy();
  }
  async function clear() {
    await clearRallyPublishLog();
    setEntries([]);
  }
  return (
    <SubScreen title="Rally publish log" scrollY={scrollY}>
      <Animated.FlatList
        data={rows}
        keyExtractor={({ entry }: RallyLogRow, index: number) => `${entry.at} ${index}`}
        renderItem={({ item }: { item: RallyLogRow }) => <LogRow row={item} overS={overS} />}
        onScroll={onScroll}
        scrollEventThrottle={16}
        ListHeaderComponent={
          <Text style={[styles.summary, { color: colors.onSurfaceVariant }]}>
            {entries ? summaryOf(rows, overS) : "Loading…"}
          </Text>
        }
        ListEmptyComponent={
          entries ? (
            <Text style={[styles.empty, { color: colors.onSurfaceVariant }]}>
              Nothing logged yet. Publishes appear here as they happen.
            </Text>
          ) : undefined
        }
        contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 120 }}
      />
      <View style={[styles.bar, { bottom: bottom + 16 }]}>
        <View style={styles.half}>
          <Button
            variant="secondary"
            title={copied ? "Copied" : "Copy"}
            icon={copied ? "check" : "clipboard"}
            onPress={() => void copy()}
          />
        </View>
        <View style={styles.half}>
          <Button
            variant="secondary"
            title="Share"
            icon="share-nodes"
            onPress={() => void shareText(report())}
          />
        </View>
        <PlatformPressable
          accessibilityLabel="Clear log"
          onPress={() => void clear()}
          style={[
            styles.clear,
            { borderColor: colors.error, backgroundColor: colors.surfaceContainerHigh },
          ]}
        >
          <FaIcon name="trash" size={15} color={colors.error} solid />
        </PlatformPressable>
      </View>
    </SubScreen>
  );
}

const styles = StyleSheet.create({
  summary: { fontSize: 13, lineHeight: 18, paddingBottom: 8 },
  empty: { fontSize: 14, lineHeight: 20, textAlign: "center", paddingVertical: 32 },
  bar: {
    position: "absolute",
    insetInlineStart: 16,
    insetInlineEnd: 16,
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
  },
  half: { flex: 1 },
  clear: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1,
    alignItems: "center",
    justifyContent: "center",
  },
});
