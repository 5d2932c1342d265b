import { StyleSheet, useWindowDimensions, View } from "react-native";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { JoinCard } from "./JoinCard";
import { StartCard } from "./StartCard";
import type { RallyEntry } from "./useRallyEntry";

/** The cards to start and to join a rally; side by side in a low window. */
export function EmptyRally({ entry }: { entry: RallyEntry }) {
  const isLow = isLowWindow(useWindowDimensions());
  return (
    <View style={isLow ? styles.row : styles.column}>
      <View style={isLow && styles.half}>
        <StartCard entry={entry} />
      </View>
      <View style={isLow && styles.half}>
        <JoinCard entry={entry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  row: { flexDirection: "row", alignItems: "flex-start", gap: 16 },
  half: { flex: 1 },
});
