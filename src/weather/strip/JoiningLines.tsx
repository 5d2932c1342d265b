import { StyleSheet, View } from "react-native";
import { joiningLines } from "./geometry";

const STROKE = 2;

interface Props {
  /** The middle of each hour's figure. */
  centresY: readonly number[];
  figureWidth: number;
  /** Colour of the line from this hour to the next. */
  colorFrom: (index: number) => string;
}

/** Joins the figures of neighbouring hours; turned bars scroll more smoothly than a drawing does. */
export function JoiningLines({ centresY, figureWidth, colorFrom }: Props) {
  return joiningLines(centresY, figureWidth).map(({ from, x1, y1, x2, y2 }) => {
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

const styles = StyleSheet.create({
  line: { position: "absolute", height: STROKE, borderRadius: STROKE / 2 },
});
