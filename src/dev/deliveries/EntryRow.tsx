/*
 * Draws one entry of the delivery log as a row with the clock time and gap on the left and the
 * kind, epoch and details on the right. The gap and the process change come from comparing the
 * entry with the next older one, so a row needs its neighbour to be drawn correctly.
 */
import { StyleSheet, View } from "react-native";
import type { DeliveryLogEntry } from "@/location/background/deliveryLog";
import { compareWithOlder } from "@/location/background/deliveryReport";
import { atClock } from "@/location/log";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { Text } from "@/ui/text/Text";
import { entryText, gapText } from "./entryTexts";

/** Red for the start and stop of the service. */
function kindColor(kind: DeliveryLogEntry["kind"], colors: M3Colors): string {
  // An outage is red as well. Kinds without a case here, such as "delivery", fall through to the
  // normal text colour.
  switch (kind) {
    case "start":
    case "stop":
    case "outage":
      return colors.error;
    case "service":
      return colors.primary;
    case "wake":
      return colors.tertiary;
    case "heartbeat":
      return colors.onSurfaceVariant;
    default:
      return colors.onSurface;
  }
}

/**
 * The oldest entry has no predecessor, so older is undefined there.
 */
interface Props {
  entry: DeliveryLogEntry;
  older: DeliveryLogEntry | undefined;
}

export function EntryRow({ entry, older }: Props) {
  const colors = useM3Colors();
  // The list runs from newest to oldest, so the border below a row lies between it and the older
  // entry. A thick red one therefore marks the spot where the process changed.
  const { gapS, isNewProcess } = compareWithOlder(entry, older);
  const quiet = { color: colors.onSurfaceVariant };
  return (
    <View
      style={[
        styles.row,
        isNewProcess
          ? { borderBottomWidth: 2, borderBottomColor: colors.error }
          : { borderBottomWidth: 1, borderBottomColor: colors.surfaceContainerHigh },
      ]}
    >
      <View style={styles.time}>
        <Text style={[styles.main, { color: colors.onSurface }]}>{atClock(entry.at)}</Text>
        <Text style={[styles.small, quiet]}>{gapText(gapS)}</Text>
      </View>
      <View style={styles.entry}>
        <Text style={[styles.main, { color: kindColor(entry.kind, colors) }]}>
          {entry.kind}
          <Text style={[styles.main, quiet]}>
            {`  ${entry.epoch}${isNewProcess ? " *new*" : ""}`}
          </Text>
        </Text>
        <Text style={[styles.small, quiet]}>{entryText(entry)}</Text>
      </View>
    </View>
  );
}

/**
 * The fixed width of the time column keeps the entries aligned from row to row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", gap: 8, paddingVertical: 6 },
  time: { width: 76 },
  entry: { flex: 1 },
  main: { fontFamily: "monospace", fontSize: 13, lineHeight: 18 },
  small: { fontFamily: "monospace", fontSize: 11, lineHeight: 16 },
});
