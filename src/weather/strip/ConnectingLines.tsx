import { useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import type { Segment } from "@/weather/cards/cardLayout";

const STROKE = 2;

interface Props {
  segments: readonly Segment[];
  /** Colour of the line from this label to the next. */
  colorFrom: (index: number) => string;
}

/** Lines between the labels of neighbouring hours; rotated views scroll more smoothly than an SVG. */
export function ConnectingLines({ segments, colorFrom }: Props) {
  return segments.map(({ from, x1, y1, x2, y2 }) => {
    const length = Math.hypot(x2 - x1, y2 - y1);
    return (
      <View
        key={from}
        style={[
          styles.line,
          {
            left: (x1 + x2 - length) / 2,
            top: (y1 + y2 - STROKE) / 2,
            width: length,
            backgroundColor: colorFrom(from),
            transform: [{ rotate: `${Math.atan2(y2 - y1, x2 - x1)}rad` }],
          },
        ]}
      />
    );
  });
}

/** Measured widths of labels by their index, and the layout handler of each label. */
export function useLabelWidths() {
  const [widths, setWidths] = useState<Readonly<Record<number, number>>>({});
  const onLabelLayout =
    (index: number) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { width } = nativeEvent.layout;
      setWidths((before) => (before[index] === width ? before : { ...before, [index]: width }));
    };
  return { labelWidth: (index: number) => widths[index], onLabelLayout };
}

const styles = StyleSheet.create({
  line: { position: "absolute", height: STROKE, borderRadius: STROKE / 2 },
});
