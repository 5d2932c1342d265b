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
  value: number;
  min: number;
  max: number;
  ends: readonly [first: string, last: string];
  onChange: (value: number) => void;
}

/** A slider with labels at its ends. */
export function StepSlider({ title, text, value, min, max, ends, onChange }: Props) {
  const colors = useM3Colors();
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
        <View aria-hidden style={styles.ends}>
          {ends.map((end) => (
            <Text key={end} style={[styles.end, { color: colors.onSurfaceVariant }]}>
              {end}
            </Text>
          ))}
        </View>
      </View>
    </FormSection>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: "row", justifyContent: "space-between", marginTop: 2 },
  end: { fontFamily: Fonts.regular, fontSize: 12 },
});
