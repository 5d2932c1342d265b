/*
 * Shows three sliders: one with its own spoken value and no explicit range, one held at zero, and
 * one from 0 to 5.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { M3Slider } from "@/ui/choice/M3Slider";

export function SliderSection() {
  const [trim, setTrim] = useState(-4);
  const [stars, setStars] = useState(3);
  // The middle slider drops each change and passes 0 again, the case of an owner that refuses new
  // values.
  return (
    <View style={styles.list}>
      <M3Slider
        value={trim}
        onChange={setTrim}
        accessibilityLabel="Heading trim"
        accessibilityValueText={`${trim} degrees`}
      />
      <M3Slider value={0} onChange={() => {}} accessibilityLabel="Always zero" />
      <M3Slider min={0} max={5} value={stars} onChange={setStars} accessibilityLabel="Stars" />
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: 16, gap: 8 } });
