/*
 * Provides the common screen for developer logs: it loads entries, lists them under a summary and
 * offers copy, share and clear in a floating bar. The caller supplies the storage functions, the
 * texts and the row renderer, so the screen knows nothing about the type of an entry. The entries
 * live in local state, which is null until the first load resolves; the texts and rows are derived
 * from that state on rendering, and the report when a button is pressed.
 */
import { type ReactElement, type ReactNode, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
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

/**
 * Used for the bottom padding of the list, not to size the bar itself. It must cover the height of
 * the buttons, or the last row ends up behind them.
 */
const BAR_HEIGHT = 52;

interface Props<Entry> {
  title: string;
  /** Loads the entries, newest first. */
  load: () => Promise<readonly Entry[]>;
  /**
   * Must resolve after the stored log is gone, because the screen empties its own list right
   * afterwards.
   */
  clear: () => Promise<void>;
  /** The log as text, to copy. */
  report: (entries: readonly Entry[]) => string;
  /** Text above the entries. */
  summary: (entries: readonly Entry[]) => string;
  /** Second text above them, in the primary colour. */
  highlight?: (entries: readonly Entry[]) => string;
  /** Text of an empty log. */
  whenEmpty: string;
  /**
   * Gets the next older entry as well, so a row can show the gap between the two. It is undefined
   * for the oldest entry.
   */
  row: (entry: Entry, older: Entry | undefined) => ReactElement;
}

/** Screen of a developer log; it shows the entries from when it was opened. */
export function LogScreen<Entry>(props: Props<Entry>): ReactNode {
  const { title, load, clear, report, summary, highlight, whenEmpty, row } = props;
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  // null means still loading and an empty array means an empty log; the header and the empty text
  // depend on this difference.
  const [entries, setEntries] = useState<readonly Entry[] | null>(null);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [copied, confirmCopy] = useCopied();
  // Runs again when load changes identity, so callers should pass a stable function. One created
  // inline would reload the log whenever the parent renders.
  useEffect(() => {
    void load().then(setEntries);
  }, [load]);

  async function copy() {
    // The button shows "Copied" just when copyText reports success. Before loading ends, the
    // report is built from an empty list.
    if (await copyText(report(entries ?? []))) confirmCopy();
  }
  async function empty() {
    // Clearing comes first: if it throws, the entries stay on screen, matching a log that may
    // still exist.
    await clear();
    setEntries([]);
  }
  const buttons = (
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
          onPress={() => void shareText(report(entries ?? []))}
        />
      )}
      <PlatformPressable
        accessibilityLabel="Clear log"
        onPress={() => void empty()}
        style={[styles.clear, { borderColor: colors.error, backgroundColor: colors.surface }]}
      >
        <FaIcon name="trash" size={18} color={colors.error} solid />
      </PlatformPressable>
    </View>
  );
  // Index keys suffice because the list is replaced as a whole and rows are never inserted or
  // moved. With a bottom inset of 34 the bar sits 50 above the edge and the list ends with 134 of
  // padding, so the last row can scroll clear of it.
  return (
    <SubScreen title={title} scrollY={scrollY} floating={buttons}>
      <Animated.FlatList
        onScroll={onScroll}
        scrollEventThrottle={16}
        data={entries ?? []}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item, index }) => row(item as Entry, entries?.[index + 1])}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + BAR_HEIGHT + 48 }]}
        ListHeaderComponent={
          <View style={styles.head}>
            <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
              {entries ? summary(entries) : "Loading…"}
            </Text>
            {highlight && entries !== null && entries.length > 0 && (
              <Text style={[styles.text, { color: colors.primary }]}>{highlight(entries)}</Text>
            )}
          </View>
        }
        ListEmptyComponent={
          entries ? (
            <Text style={[styles.text, styles.empty, { color: colors.onSurfaceVariant }]}>
              {whenEmpty}
            </Text>
          ) : undefined
        }
      />
    </SubScreen>
  );
}

/**
 * With "box-none" the bar itself takes no touches, so the list can still be scrolled between the
 * buttons. The clear button is round because its radius is half its size.
 */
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
