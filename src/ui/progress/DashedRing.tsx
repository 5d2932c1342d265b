/*
 * Draws a dashed ring that is taken out of the layout and lets touches through, so the parent
 * keeps its size and its presses.
 */
import { StyleSheet, View } from "react-native";
import Svg, { Circle } from "react-native-svg";

interface Props {
  size: number;
  color: string;
  strokeWidth?: number;
  /** Length of a dash and of a gap. */
  dash?: readonly [number, number];
}

/** A dashed circle laid over its parent. */
export function DashedRing({ size, color, strokeWidth = 2, dash = [5, 4] }: Props) {
  // The radius is reduced by half the stroke so that the line stays inside the box: 48 with a
  // stroke of 2 gives 23. Round caps lengthen a dash by the stroke width, so 5 and 4 look like 7
  // and 2.
  return (
    <View aria-hidden style={styles.over}>
      <Svg width={size} height={size}>
        <Circle
          cx={size / 2}
          cy={size / 2}
          r={(size - strokeWidth) / 2}
          fill="none"
          stroke={color}
          strokeWidth={strokeWidth}
          strokeDasharray={[...dash]}
          strokeLinecap="round"
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  over: { position: "absolute", top: 0, start: 0, pointerEvents: "none" },
});
