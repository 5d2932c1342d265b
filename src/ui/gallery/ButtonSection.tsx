/*
 * Shows the shared buttons in their variants and states, all wired to one counter that the first
 * button displays in its title. The disabled and loading buttons get the same handler as the
 * others, so a press that got through one of them would show up as a higher number.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { Button } from "@/ui/buttons/Button";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";

export function ButtonSection() {
  const colors = useM3Colors();
  // Shared by all buttons of the section, including the back and close buttons, which therefore
  // count instead of navigating.
  const [presses, setPresses] = useState(0);
  // Created anew on each render with that render's count: while the title says 3, a press sets 4.
  const press = () => setPresses(presses + 1);
  return (
    <View style={styles.list}>
      <Button title={`Pressed ${presses} times`} icon="location-dot" onPress={press} />
      <Button variant="secondary" title="Secondary" onPress={press} />
      <Button variant="ghost" title="Ghost" onPress={press} />
      <View style={styles.row}>
        <Button title="Off" disabled onPress={press} scale={0.85} />
        <Button title="Off" variant="secondary" disabled onPress={press} scale={0.85} />
        <Button title="Busy" loading onPress={press} scale={0.85} />
      </View>
      <OutlinedButton label="Delete the pin" icon="trash-can" onPress={press} />
      <OutlinedButton label="Frosted" frosted color={colors.primary} onPress={press} />
      <OutlinedButton label="Off" disabled onPress={press} />
      <View style={styles.row}>
        <BackButton onPress={press} />
        <CloseButton accessibilityLabel="Close" onPress={press} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 8 },
  row: { flexDirection: "row", alignItems: "center", gap: 8 },
});
