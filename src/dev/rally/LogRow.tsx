/*
 * Draws one published position of the rally log: time and gap on the left, source, outcome,
 * accuracy and coordinates on the right. The gap and the age of the fix arrive already computed in
 * the row; this component decides how to word and colour them.
 */
import { StyleSheet, View } from "react-native";
import { atClock } from "@/location/log";
import type { RallyLogRow, RallyPublishLogEntry } from "@/rally/sharing/publishLog";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { shortSpan } from "./summary";

/**
 * A sent entry gets no suffix, so the eye is drawn to failed and pending ones. The reason is added
 * when there is one.
 */
function outcomeOf({ status, reason }: RallyPublishLogEntry): string {
  if (status === "failed") return ` ✗ FAILED${reason ? ` (${reason})` : ""}`;
  return status === "pending" ? " …" : "";
}

interface Props {
  row: RallyLogRow;
  /** Longer gaps are marked, in seconds. */
  maxGapS: number;
}

export function LogRow({ row, maxGapS }: Props) {
  const colors = useM3Colors();
  const { entry, gapS, staleS } = row;
  const { at, source, status, lat, lng, accuracy } = entry;
  // The limit itself still counts as on time: with a maximum of 66, a gap of 66 stays quiet and 67
  // is marked.
  const isLate = gapS !== null && gapS > maxGapS;
  const quiet = { color: colors.onSurfaceVariant };
  // Pending entries and those from the "task" source stay muted, while others stand out in the
  // primary colour. A failure overrides both with red.
  const isUsual = status === "pending" || source === "task";
  const main = isUsual ? colors.onSurfaceVariant : colors.primary;
  return (
    <View style={[styles.row, { borderColor: colors.surfaceContainerHigh }]}>
      <View style={styles.time}>
        <Text style={[styles.main, { color: colors.onSurface }]}>{atClock(at)}</Text>
        <Text style={[styles.main, isLate ? [styles.late, { color: colors.error }] : quiet]}>
          {gapS === null ? "—" : `+${shortSpan(gapS)}`}
        </Text>
      </View>
      <View style={styles.rest}>
        <Text style={[styles.main, { color: status === "failed" ? colors.error : main }]}>
          {source + outcomeOf(entry)}
          <Text style={quiet}>{`  ±${accuracy === null ? "?" : Math.round(accuracy)}m`}</Text>
        </Text>
        <Text style={[styles.small, quiet]}>
          {`${lat.toFixed(5)}, ${lng.toFixed(5)}${staleS === null ? "" : `  fix ${staleS}s old`}`}
        </Text>
      </View>
    </View>
  );
}

/**
 * The time column is wide enough for clock and gap side by side in the same monospace font.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", gap: 10, paddingVertical: 7, borderBottomWidth: 1 },
  time: { width: 108 },
  rest: { flex: 1 },
  main: { fontFamily: "monospace", fontSize: 12, lineHeight: 17 },
  small: { fontFamily: "monospace", fontSize: 11, lineHeight: 16 },
  late: { fontWeight: "700" },
});
