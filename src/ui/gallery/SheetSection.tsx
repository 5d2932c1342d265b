/*
 * Two buttons open the same bottom sheet with 2 or 30 lines, besides a slider and a Save button.
 * The row count also decides visibility: a number opens the sheet and `null` closes it. Closing
 * and saving each append a word to an event log, which is printed on the page behind the sheet.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { M3Slider } from "@/ui/choice/M3Slider";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";

export function SheetSection() {
  const colors = useM3Colors();
  const [rows, setRows] = useState<number | null>(null);
  const [value, setValue] = useState(3);
  const [log, setLog] = useState<string[]>([]);
  // Appends to the latest log through the updater form, so two events before the next render are
  // both kept.
  const note = (text: string) => setLog((lines) => [...lines, text]);
  const line = [styles.line, { color: colors.onSurface }];
  // While the count is `null`, `rows ?? 0` gives no lines. Save only writes to the log and leaves
  // the count alone, so the sheet stays open.
  return (
    <View style={styles.list}>
      <Button title="Open a short sheet" onPress={() => setRows(2)} />
      <Button title="Open a long sheet" variant="secondary" onPress={() => setRows(30)} />
      <Text style={line}>Events: {log.join(", ")}</Text>
      <BottomSheet
        visible={rows !== null}
        onClose={() => {
          note("closed");
          // Without this, `visible` would stay true after the sheet asked to close.
          setRows(null);
        }}
        accessibilityLabel="Example sheet"
      >
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          Example sheet
        </Text>
        <M3Slider value={value} onChange={setValue} accessibilityLabel="Amount" />
        {Array.from({ length: rows ?? 0 }, (_, row) => (
          <Text key={row} style={line}>
            Line {row + 1}
          </Text>
        ))}
        <Button title="Save" onPress={() => note("saved")} />
      </BottomSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 8 },
  title: { fontFamily: Fonts.semiBold, fontSize: 20, marginBottom: 12 },
  line: { fontFamily: Fonts.regular, fontSize: 16, paddingVertical: 12 },
});
