/*
 * Shows four switches: one that follows its state, one that stays off when pressed, and two
 * disabled ones, off and on.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { M3Switch } from "@/ui/choice/M3Switch";

export function SwitchSection() {
  const [on, setOn] = useState(true);
  // Only the first switch displays `on`. The second has an empty handler and a constant value, so
  // a press changes nothing.
  return (
    <View style={styles.row}>
      <M3Switch accessibilityLabel="Follows" value={on} onValueChange={setOn} />
      <M3Switch accessibilityLabel="Refuses" value={false} onValueChange={() => {}} />
      <M3Switch
        accessibilityLabel="Off and disabled"
        value={false}
        onValueChange={setOn}
        disabled
      />
      <M3Switch accessibilityLabel="On and disabled" value onValueChange={setOn} disabled />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: "row", gap: 16, paddingHorizontal: 24 } });
