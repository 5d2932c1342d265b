import { StyleSheet, View } from "react-native";
import { ROW_INSET } from "./metrics";

const DOT_PX = 12;
/** Distance from a corner to the middle of its rounded arc, for a radius of 1. */
const ARC_INSET = 1 - Math.SQRT1_2;

interface Props {
  color: string;
  rowScale: number;
  /** Radius of the card's top corners; the dot sits on the arc. */
  cornerRadius: number;
}

/** Marks a pin that has not been opened yet. */
export function NewBadge({ color, rowScale, cornerRadius }: Props) {
  const size = DOT_PX * rowScale;
  const edge = cornerRadius * ARC_INSET - size / 2;
  return (
    <View
      aria-hidden
      style={[
        styles.dot,
        {
          top: edge,
          end: edge + ROW_INSET,
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: color,
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({ dot: { position: "absolute", pointerEvents: "none" } });
