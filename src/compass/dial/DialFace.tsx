/*
 * Stacks the layers of the dial on a square of fixed size and scales that square to the screen, so
 * everything inside uses unscaled coordinates. The ring with its ticks, chips and labels turns as
 * one view. The lock arc, the heading mark and the readouts are its siblings, so they don't
 * inherit the turn. The heading comes from `useDial`, which throws without a `DialContext` above.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { CompassReadout } from "@/compass/lock/CompassReadout";
import { LockArc } from "@/compass/lock/LockArc";
import { INTERFERENCE_DIM_OPACITY } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { useDial } from "./DialContext";
import { DialLabels } from "./DialLabels";
import { DialTicks } from "./DialTicks";
import { CANVAS_SIZE, CENTER } from "./geometry";
import { HeadingMark } from "./HeadingMark";
import { LockedHeading } from "./LockedHeading";

const LEGIBLE_SCALE = 0.75;
/** Larger labels would touch each other. */
const MAX_LABEL_SCALE = 1.3;

/**
 * Enlarges the text as the dial shrinks: scale 0.6 gives 1.25, scale 0.5 would give 1.5 and is
 * held at 1.3, and 0.75 or more gives 1.
 */
const labelScale = (dialScale: number) =>
  Math.min(MAX_LABEL_SCALE, Math.max(1, LEGIBLE_SCALE / dialScale));

interface Props {
  scale: number;
  /** The heading can't be trusted. */
  isDimmed: boolean;
  /** Chips on the turning ring, placed with `polar`. */
  children: ReactNode;
}

/** The compass dial, which turns against the heading. */
export function DialFace({ scale, isDimmed, children }: Props) {
  const colors = useM3Colors();
  const { heading, declinationOffset, lockedBearing } = useDial();
  const highDetail = useAppStore((state) => state.highDetailDial);
  // The minus brings the heading to the top: at 90 the ring turns by -90° and east stands under
  // the mark. The unwrapped heading keeps the ring from spinning back when it passes north.
  const turn = useAnimatedStyle(() => ({
    transform: [{ rotate: `${-heading.get() - declinationOffset.get()}deg` }],
  }));
  const side = CANVAS_SIZE * scale;
  // A transform scales about the middle and leaves the layout size as it was, so the canvas has to
  // be shifted. At scale 0.5 the side is 204 and the offset -102, which puts the scaled square
  // exactly over the outer view.
  const offset = (side - CANVAS_SIZE) / 2;
  return (
    <View style={{ width: side, height: side }}>
      <Animated.View style={[DIM, { opacity: isDimmed ? INTERFERENCE_DIM_OPACITY : 1 }]}>
        <LeftToRight style={[styles.canvas, { left: offset, top: offset, transform: [{ scale }] }]}>
          <Animated.View testID="compass-ring" style={[StyleSheet.absoluteFill, OWN_LAYER, turn]}>
            <DialTicks highDetail={highDetail} />
            {children}
            <DialLabels highDetail={highDetail} textScale={labelScale(scale)} />
          </Animated.View>
          <LockArc />
          <HeadingMark
            heading={heading}
            declinationOffset={declinationOffset}
            colors={colors}
            gap={12}
            style={styles.mark}
          />
          {highDetail && <LockedHeading />}
          <View style={styles.readout}>
            <CompassReadout
              heading={heading}
              declinationOffset={declinationOffset}
              lockedBearing={lockedBearing}
              colors={colors}
              dialScale={scale}
            />
          </View>
        </LeftToRight>
      </Animated.View>
    </View>
  );
}

/**
 * The opacity changes by a transition, so a new `isDimmed` fades without a shared value.
 */
const DIM = { transitionProperty: "opacity", transitionDuration: 240 } as const;

/**
 * The mark is 16 wide, so 8 less than the center puts its middle on the dial's axis.
 */
const styles = StyleSheet.create({
  canvas: { position: "absolute", width: CANVAS_SIZE, height: CANVAS_SIZE, pointerEvents: "none" },
  mark: { left: CENTER - 8, top: 66 },
  readout: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
});
