import { memo } from "react";
import { StyleSheet, type TextStyle } from "react-native";
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { isUnderLockArc } from "@/compass/lock/lockArc";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useDial } from "./DialContext";
import { polar } from "./geometry";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { northColor } from "./northColor";

const BOX_SIZE = 36;
const LABEL_RADIUS = 168;

const CARDINALS = [
  { id: "n", angle: 0 },
  { id: "e", angle: 90 },
  { id: "s", angle: 180 },
  { id: "w", angle: 270 },
] as const;
const MAJOR_ANGLES = [30, 60, 120, 150, 210, 240, 300, 330];
const SUBMAJOR_ANGLES = Array.from({ length: 36 }, (_, index) => index * 10).filter(
  (angle) => angle % 30 !== 0,
);
const SUBMAJOR_RADIUS = 147;
const FADE_MS = 150;

/** Sizes in the square of the dial. */
const TYPE = {
  cardinal: { fontFamily: Fonts.bold, fontSize: 22, lineHeight: 28 },
  /** "Wsch": as large as a letter, it would cover the ticks. */
  longCardinal: { fontFamily: Fonts.bold, fontSize: 14, lineHeight: 18 },
  major: { fontFamily: Fonts.bold, fontSize: 13, lineHeight: 16 },
  submajor: { fontFamily: Fonts.medium, fontSize: 10, lineHeight: 12 },
};

interface Props {
  highDetail: boolean;
  /** More than 1 on a small dial, whose labels would be too small to read. */
  textScale: number;
}

/** The letters and numbers around the dial, which stay upright while it turns. */
export const DialLabels = memo(function DialLabels({ highDetail, textScale }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const typeOf = (kind: keyof typeof TYPE, color: string): TextStyle => ({
    ...TYPE[kind],
    fontSize: TYPE[kind].fontSize * textScale,
    lineHeight: TYPE[kind].lineHeight * textScale,
    color,
  });
  return (
    <>
      {CARDINALS.map(({ id, angle }) => {
        const label = t(`cardinals.${id}`);
        const kind = label.length > 2 ? "longCardinal" : "cardinal";
        const color = angle === 0 ? northColor(colors) : colors.onSurface;
        return <DialLabel key={id} label={label} angle={angle} style={typeOf(kind, color)} />;
      })}
      {MAJOR_ANGLES.map((angle) => (
        <DialLabel
          key={angle}
          label={String(angle)}
          angle={angle}
          style={typeOf("major", colors.onSurface)}
        />
      ))}
      {highDetail &&
        SUBMAJOR_ANGLES.map((angle) => (
          <FadingLabel key={angle} angle={angle} style={typeOf("submajor", faintColor(colors))} />
        ))}
    </>
  );
});

interface LabelProps {
  label: string;
  angle: number;
  radius?: number;
  style: TextStyle;
  fade?: ReturnType<typeof useAnimatedStyle>;
}

function DialLabel({ label, angle, radius = LABEL_RADIUS, style, fade }: LabelProps) {
  const { upright } = useDial();
  const { x, y } = polar(angle, radius);
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.box,
        OWN_LAYER,
        { left: x - BOX_SIZE / 2, top: y - BOX_SIZE / 2 },
        upright,
        fade,
      ]}
    >
      <Text allowFontScaling={false} selectable={false} style={style}>
        {label}
      </Text>
    </Animated.View>
  );
}

/** It makes way for the arc of a locked bearing. */
function FadingLabel({ angle, style }: { angle: number; style: TextStyle }) {
  const { heading, lockedBearing } = useDial();
  const opacity = useSharedValue(1);
  useAnimatedReaction(
    () => isUnderLockArc(angle, heading.get(), lockedBearing.get()),
    (isUnder, before) => {
      if (isUnder !== before) opacity.set(withTiming(isUnder ? 0 : 1, { duration: FADE_MS }));
    },
  );
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <DialLabel
      label={String(angle)}
      angle={angle}
      radius={SUBMAJOR_RADIUS}
      style={style}
      fade={fade}
    />
  );
}

const styles = StyleSheet.create({
  box: {
    position: "absolute",
    width: BOX_SIZE,
    height: BOX_SIZE,
    alignItems: "center",
    justifyContent: "center",
  },
});
