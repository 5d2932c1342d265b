import { StyleSheet, useWindowDimensions, View } from "react-native";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { JoinCard } from "./JoinCard";
import { StartCard } from "./StartCard";
import type { RallySheetState } from "./useRallySheet";

/** The cards to start and to join a rally; side by side in a low window. */
export function EmptyRally({ sheet }: { sheet: RallySheetState }) {
  const isLow = isLowWindow(useWindowDimensions());
  return (
    <View style={isLow ? styles.row : styles.column}>
      <View style={isLow && styles.half}>
        <StartCard sheet={sheet} />
      </View>
      <View style={isLow && styles.half}>
        <JoinCard sheet={sheet} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  row: { flexDirection: "row", alignItems: "flex-start", gap: 16 },
  half: { flex: 1 },
});
