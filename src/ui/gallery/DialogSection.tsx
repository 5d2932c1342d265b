/*
 * Shows three dialogs that differ in their number of actions and their optional parts, and logs
 * which action was chosen. All three stay in the tree, and a single state value decides which one
 * is visible, so two can't be open at once. Choosing an action logs its label and closes the
 * dialog, while dismissing only closes it.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { Text } from "@/ui/text/Text";

/**
 * Null means that no dialog is open.
 */
type Shown = "question" | "choice" | "short" | null;

export function DialogSection() {
  const colors = useM3Colors();
  const [shown, setShown] = useState<Shown>(null);
  // Labels in the order they were pressed, such as “Cancel, Delete” after two dialogs. Cancel is
  // logged like any other action.
  const [log, setLog] = useState<string[]>([]);
  // Builds an action whose label is also its log entry. The extra properties are spread last, so
  // they can add a variant or a flag and would also override the label or the handler.
  const action = (label: string, more = {}) => ({
    label,
    onPress: () => {
      // Appends to the latest list instead of the rendered one, so no earlier entry is lost.
      setLog((lines) => [...lines, label]);
      setShown(null);
    },
    ...more,
  });
  const dismiss = () => setShown(null);
  return (
    <View style={styles.list}>
      <Button title="Ask a question" onPress={() => setShown("question")} />
      <Button title="Offer a choice" variant="secondary" onPress={() => setShown("choice")} />
      <Button title="Say little" variant="ghost" onPress={() => setShown("short")} />
      <Text style={[styles.log, { color: colors.onSurface }]}>Chosen: {log.join(", ")}</Text>
      <DialogWindow
        visible={shown === "question"}
        onDismiss={dismiss}
        icon="trash-can"
        title="Delete pin?"
        message="“Car park” goes to the trash, where it stays for 30 days."
        actions={[action("Cancel"), action("Delete", { destructive: true })]}
      />
      <DialogWindow
        visible={shown === "choice"}
        onDismiss={dismiss}
        title="Which end of the trail?"
        message="Maps apps can't draw a trail, only a single point."
        actions={[
          action("Cancel"),
          action("Start", { variant: "secondary" }),
          action("End", { disabled: true }),
        ]}
      />
      <DialogWindow
        visible={shown === "short"}
        onDismiss={dismiss}
        title="Saved"
        actions={[action("Got it")]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 8 },
  log: { fontFamily: Fonts.regular, fontSize: 16 },
});
