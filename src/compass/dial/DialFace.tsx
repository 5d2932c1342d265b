import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { useDial } from "./DialContext";
import { DialLabels } from "./DialLabels";
import { DialTicks } from "./DialTicks";
import { CANVAS_SIZE } from "./geometry";

interface Props {
  scale: number;
  highDetail: boolean;
  /** What stands at a bearing, placed with `polar` in the square of the dial; it turns with it. */
  onRing: ReactNode;
  /** What stays where it is while the ring turns below it. */
  children?: ReactNode;
}

/** The round card that turns against the hand, so that it lies still in the world. */
export function DialFace({ scale, highDetail, onRing, children }: Props) {
  const { heading } = useDial();
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${-heading.get()}deg` }] }));
  const side = CANVAS_SIZE * scale;
  return (
    <View style={{ width: side, height: side }}>
      <LeftToRight
        style={[
          styles.canvas,
          { left: (side - CANVAS_SIZE) / 2, top: (side - CANVAS_SIZE) / 2, transform: [{ scale }] },
        ]}
      >
        <Animated.View testID="compass-ring" style={[StyleSheet.absoluteFill, turn]}>
          <DialTicks highDetail={highDetail} />
          {onRing}
          <DialLabels />
        </Animated.View>
        {children}
      </LeftToRight>
    </View>
  );
}

const styles = StyleSheet.create({
  canvas: { position: "absolute", width: CANVAS_SIZE, height: CANVAS_SIZE, pointerEvents: "none" },
});
