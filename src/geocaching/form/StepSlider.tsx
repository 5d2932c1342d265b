/*
 * Puts a slider into a titled form section and holds no value itself: the parent passes `value`
 * with its wording and gets moves back through `onChange`. The same `text` is shown in the section
 * and spoken for the slider, so the two can't drift apart.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";
import { FormSection } from "./FormSection";

interface Props {
  title: string;
  /** The value as text, also for screen readers. */
  text: string;
  /**
   * On the scale the caller picks: a step index for the radius, the rating itself for difficulty
   * and terrain.
   */
  value: number;
  min: number;
  max: number;
  /**
   * Labels only, independent of `min` and `max`. The metric radius slider runs from 0 to 9 while
   * its ends read 1 and 50.
   */
  ends: readonly [first: string, last: string];
  onChange: (value: number) => void;
}

/** A slider with labels at its ends. */
export function StepSlider({ title, text, value, min, max, ends, onChange }: Props) {
  return (
    <FormSection title={title} value={text}>
      <View>
        <M3Slider
          value={value}
          onChange={onChange}
          min={min}
          max={max}
          accessibilityLabel={title}
          accessibilityValueText={text}
        />
        <EndLabels left={ends[0]} right={ends[1]} />
      </View>
    </FormSection>
  );
}

/**
 * Hidden from screen readers, which already get the title and the current value from the slider.
 */
function EndLabels({ left, right }: { left: string; right: string }) {
  const { onSurfaceVariant } = useM3Colors();
  const style = [styles.end, { color: onSurfaceVariant }];
  return (
    <View aria-hidden style={styles.ends}>
      <Text style={style}>{left}</Text>
      <Text style={style}>{right}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: "row", justifyContent: "space-between", marginTop: 2 },
  end: { fontFamily: Fonts.regular, fontSize: 12 },
});
