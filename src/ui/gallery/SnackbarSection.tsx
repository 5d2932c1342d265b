/*
 * Shows three snackbars: a plain hint, a pressable one with a close button, and one with an action
 * button.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { CoachSnackbar } from "@/ui/status/CoachSnackbar";

export function SnackbarSection() {
  const [presses, setPresses] = useState(0);
  // Shared by the second snackbar and by Undo, so one press on each brings the printed count to 2.
  const press = () => setPresses(presses + 1);
  return (
    <View style={styles.list}>
      <CoachSnackbar icon="compass" message="Hold the phone flat to see the dial" />
      <CoachSnackbar
        icon="hand-pointer"
        iconSolid
        message={`A press closes this one (${presses})`}
        onPress={press}
        showClose
      />
      <CoachSnackbar
        icon="trash-can"
        message="“Car park” has been deleted"
        action={{ label: "Undo", onPress: press }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: 16, gap: 8 } });
